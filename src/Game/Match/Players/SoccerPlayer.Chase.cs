namespace Strikora.Match;

/// <summary>Lets a player run at an opponent or the ball for a moment, and tackle once he is near enough.</summary>
partial class SoccerPlayer
{
    const float FocusTimeout = .2f;

    /// <summary>
    /// Distance in units to the ball at which a standing tackle begins. The tackle's animation moves the player to the ball.
    /// </summary>
    const float TackleDistStart = 4.8f;

    FieldObject? focusTarget;
    SoccerPlayer? tackleTarget;
    float focusTimer;

    /// <summary>Whether the player is about to pass or shoot, so that it is too late to tackle him.</summary>
    public bool IsKicking => State is PlayerState.Passing or PlayerState.Shooting;

    public FieldObject? FocusTarget => focusTarget.IfAlive();
    public override bool IsFocusing => FocusTarget is not null;

    /// <summary>Sets the opponent whom the player tackles, unless the player is already tackling somebody.</summary>
    public void SetTackleTarget(SoccerPlayer t) => tackleTarget = tackleTarget.IfAlive() ?? t;

    public void SetFocusTarget(FieldObject? f, bool indicators)
    {
        if (f is null)
        {
            return;
        }
        if (f != FocusTarget)
        {
            ToggleFocusTarget(false);
        }
        focusTarget = f;
        focusTimer = 0;
        if (!indicators)
        {
            return;
        }
        CurrentGame?.TackleLine.Setup(Transform, f.Transform);
        ToggleFocusTarget(true);
    }

    public override void ClearFocus()
    {
        if (!IsGoalkeeper)
        {
            DropFocusTarget();
        }
    }

    void DropFocusTarget()
    {
        ToggleFocusTarget(false);
        focusTarget = null;
    }

    void ToggleFocusTarget(bool on)
    {
        if (FocusTarget is not { } target)
        {
            return;
        }
        ShowTackleLine(on);
        if (target is Ball ball)
        {
            ball.IsFocused(on);
        }
        else if (target is BallOwner owner && !(owner.Type == FieldObjectType.Goalkeeper && owner.BallInHands))
        {
            owner.Controller.Indicators?.SetIsTacklee(on);
        }
    }

    static void ShowTackleLine(bool on) => CurrentGame?.TackleLine.Show(on);

    /// <summary>
    /// Runs at the target, and tackles if it is near enough. Returns true if the player must do nothing else in this frame.
    /// </summary>
    bool ChaseFocusTarget()
    {
        if (FocusTarget is not { } target)
        {
            return false;
        }
        var opponent = target as BallOwner;
        if (opponent is not null ? !opponent.HasBall : Ball.Instance?.Owner is not null)
        {
            DropFocusTarget();
            return true;
        }
        focusTimer += Time.Delta;
        if (
            Controller.CanTackle
            && MovePlayerTo(target.Position, AllowSprint)
            && opponent is SoccerPlayer { IsKicking: false } victim
            && DistanceToBall < (Generation == PlayerGeneration.Second ? TackleDistStart : Core.TackleDist)
        )
        {
            tackleTarget = victim;
            DropFocusTarget();
            TacklePlayer(slide: false);
            return true;
        }
        if (focusTimer < FocusTimeout)
        {
            return false;
        }
        // The controller expects the direction opposite to the one in which the player is to run.
        Controller.MovePlayerTo((Position - target.Position).Normalised(), AllowSprint, true);
        DropFocusTarget();
        return true;
    }
}
