using Engine.Animation;

namespace Strikora.Control;

// Passes, shots, throw-ins, tackles and tricks. Each begins here, and takes effect at an event of its clip.
partial class NewPlayerController
{
    /// <summary>The action whose clip event has not yet fired, or 0.</summary>
    int _openAction;

    static readonly Engine.Animation.Trigger[] actions =
    [
        Signals.Pass,
        Signals.Kick,
        Signals.Trick,
        Signals.ThrowIn,
        Signals.RohRight,
        Signals.Tackle,
        Signals.Slide,
    ];

    /// <summary>An action was requested in this frame, and the state machine has not yet started it.</summary>
    bool ActionIsPending
    {
        get
        {
            foreach (var action in actions)
            {
                if (animator[action] > 0)
                {
                    return true;
                }
            }
            return false;
        }
    }

    public override bool CanPass => Player.CanPass;
    public override bool CanShoot => Player.CanShoot;

    /// <summary>
    /// Whether the player can tackle. On the ground he can't: he would do it much later, once he is up again.
    /// </summary>
    public override bool CanTackle => !IsDown && Player.CanTackle;
    public override bool CanSpecialMove => !IsSpecialMove && Player.CanSpecialMove;
    public override bool IsSpecialMove => Tricks.IsOn;

    void Begin(Engine.Animation.Trigger action, bool alsoStop = true)
    {
        animator.Reset(Signals.ForceStop);
        if (alsoStop)
        {
            animator.Reset(Signals.Stop);
        }
        animator.Pull(action);
        animator.Gesture.Stop();
        Turning.Leave();
    }

    public override void PassAnim(Vector3 target, float angle)
    {
        animator[Signals.PassAngle] = angle;
        Begin(Signals.Pass);
    }

    public override void ShootAnim(Vector3 target)
    {
        float angle = Maths.SignedAngle(Transform.Forward, (target - Position).Unit(), Vector3.UnitY);
        animator[Signals.KickNum] = KickTo(angle);
        Begin(Signals.Kick);
    }

    /// <summary>
    /// Returns the number of the kick that reaches a target at this angle in degrees, positive to the player's right.
    /// </summary>
    internal static int KickTo(float angle) =>
        angle switch
        {
            > 135 => 4,
            > 55 => 2,
            > 0 => 0,
            > -55 => 1,
            > -135 => 3,
            _ => 4,
        };

    public override void ThrowAnim(Vector3 target, bool start)
    {
        Begin(Signals.ThrowIn);
        if (start)
        {
            return;
        }
        if (Ball.Instance is { Owner: SoccerPlayer { IsPlayerControlled: true } thrower } ball && Match is { } match)
        {
            thrower.SetAngle(match.ShootingAngle.X - (ball.Position.Z < 0 ? 0 : 180));
        }
        else
        {
            TurnTo(target);
        }
    }

    public override void PenaltyAnim()
    {
        animator[Signals.RohSpeed] = 1;
        Begin(Signals.RohRight);
    }

    public override bool SpecialMoveAnim()
    {
        if (!Tricks.CanBegin)
        {
            return false;
        }
        DoTrick(Tricks.Choose());
        return true;
    }

    /// <summary>Plays one of the six tricks. Only development scenes ask for the last.</summary>
    internal void DoTrick(int trick)
    {
        Tricks.Begin(trick);
        Begin(Signals.Trick, alsoStop: false);
    }

    public override void TackleAnim(bool slide)
    {
        Lunge.Begin(slide);
        Begin(slide ? Signals.Slide : Signals.Tackle, alsoStop: false);
    }

    public override void Stagger(bool slide)
    {
        Knock.IsFall = slide;
        if (slide)
        {
            StopCharacter(stopNav: true, force: true);
        }
        animator.Reset(Signals.ForceStop);
        animator.Pull(slide ? Signals.Fall : Signals.Stagger);
    }

    // ---- the moment of contact

    /// <summary>Puts the ball where the player's foot or hand has it now.</summary>
    protected virtual void OnContact()
    {
        _openAction = 0;
        BallAtFeet.PlaceAnchor();
    }

    [ClipCall]
    public void PassingBall()
    {
        OnContact();
        Player.FinishPassing();
    }

    [ClipCall]
    public void Pass()
    {
        StopCharacter();
        PassingBall();
    }

    [ClipCall]
    public void ShootingDoneEvent()
    {
        OnContact();
        Player.FinishShooting();
    }

    [ClipCall]
    public void Shoot()
    {
        if (HasBall)
        {
            StopCharacter();
        }
        ShootingDoneEvent();
    }

    [ClipCall]
    public virtual void PenaltyDoneEvent() => ShootingDoneEvent();

    [ClipCall]
    public void DoPenaltyKick() => ShootingDoneEvent();

    [ClipCall]
    public void ThrowinDoneEvent()
    {
        OnContact();
        Player.FinishThrowing();
    }

    [ClipCall]
    public void Throw() => ThrowinDoneEvent();

    [ClipCall]
    public void GK_KickInShoot()
    {
        OnContact();
        Player.FinishGoalKeeperKickin();
    }

    [ClipCall]
    public void TackleDoneEvent() => FinishTackle(false);

    [ClipCall]
    public void Tackle() => FinishTackle(false);

    [ClipCall]
    public void SlideDoneEvent() => FinishTackle(true);

    [ClipCall]
    public void SlideTackle() => FinishTackle(true);

    void FinishTackle(bool slide)
    {
        _openAction = 0;
        Lunge.End();
        Player.FinishTackling(slide);
    }

    /// <summary>Counts the user's trick for the statistics if an opponent is near.</summary>
    [ClipCall]
    public void Trick()
    {
        if (!UserControls || !HasBall || Match is not { } match || Player.ParentTeam is not { } team)
        {
            return;
        }
        foreach (var opponent in match.OtherTeam(team).Players)
        {
            if (
                opponent is not null
                && (opponent.Position - Position).LengthSquared() < Core.TackleDist * Core.TackleDist
            )
            {
                match.Counting.StatUpdated(team.TeamSide, GameStatType.Trick, true);
                return;
            }
        }
    }

    [ClipCall]
    public void TrickDoneEvent()
    {
        _openAction = 0;
        Player.Lock(false);
        Tricks.End();
    }

    [ClipCall]
    public void StoppingDone()
    {
        Stride.Halt();
        animator[Signals.Speed] = 0;
    }

    [ClipCall]
    public void RohDone() => animator[Signals.RohSpeed] = 0;

    // ---- actions that end before the moment of contact

    public virtual void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher)
    {
        if (IsAction(hash))
        {
            _openAction = hash;
        }
        if (IsKickOrThrow(hash))
        {
            ToggleColliders(false);
        }
    }

    public virtual void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher) { }

    public virtual void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher)
    {
        if (FigureStates.IdleTurns.Has(hash) || FigureStates.RunTurns.Has(hash))
        {
            Turning.Straighten();
            return;
        }
        if (IsInRoh(hash))
        {
            RohDone();
        }
        if (IsKickOrThrow(hash))
        {
            ToggleColliders(true);
        }
        if (hash == _openAction)
        {
            EndAction();
        }
    }

    bool IsKickOrThrow(int hash) => IsPassing(hash) || IsShooting(hash) || IsInThrowin(hash) || IsInRoh(hash);

    protected virtual bool IsAction(int hash) =>
        (hash != FigureStates.ThrowReady && IsKickOrThrow(hash)) || IsTrick(hash) || FigureStates.Tackles.Has(hash);

    public override void ForceStopAnimations()
    {
        animator.Pull(Signals.ForceStop);
        if (ActionIsPending)
        {
            DropAction();
        }
    }

    /// <summary>Cancels the player's action, even if it is only requested and hasn't begun.</summary>
    void DropAction()
    {
        foreach (var action in actions)
        {
            animator.Reset(action);
        }
        DropCheer();
        EndAction();
    }

    /// <summary>Unlocks a player whose action ends before its moment of contact. He keeps the ball.</summary>
    void EndAction()
    {
        _openAction = 0;
        Lunge.End();
        Tricks.End();
        Player.SafeUnlock();
    }

    public virtual void ToggleColliders(bool on) => playerCollider.Enabled = on;

    public virtual ProceduralAnimation? GetAnimationByHash(int hash) => null;

    public virtual float GetEventTime(Clip clip, float clipSpeed) => 0;
}
