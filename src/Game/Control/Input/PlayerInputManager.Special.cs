namespace Strikora.Control;

// Special: held it is a sprint, tapped a trick or a slide. For a goalkeeper the buttons are his left and right.
partial class PlayerInputManager
{
    /// <summary>From then on a press is to be a sprint, even if a turn has ended that.</summary>
    const float LongestTap = .5f;

    /// <summary>Whoever is about to let go as the ball arrives wants a trick.</summary>
    const float LateTap = .1f;

    /// <summary>Until then, letting go means a trick or a slide.</summary>
    double _specialTapEnds;

    void EndTap(float seconds) => _specialTapEnds = Math.Min(_specialTapEnds, Time.Now + seconds);

    public void SpecialButtonDown()
    {
        if (inputEnabled && _specialEnabled && IsOpenPlay)
        {
            _specialTapEnds = Time.Now + LongestTap;
        }
    }

    /// <summary>Whoever has held it since before play went on wants to sprint, too.</summary>
    public void SpecialButtonHeld()
    {
        if (inputEnabled && _specialEnabled && IsOpenPlay && Player is { IsGoalkeeper: false } player)
        {
            player.Controller.UpdateSprint(true);
        }
    }

    public void SpecialButtonClick()
    {
        bool isTap = Time.Now < _specialTapEnds && CurrentController is { IsSprinting: false };
        EndTap(0);
        if (Player is not { IsGoalkeeper: false } player)
        {
            return;
        }
        player.Controller.UpdateSprint(false); // even while the controls are off
        if (!isTap || !inputEnabled || !_specialEnabled || !ButtonsWork)
        {
            return;
        }
        if (player.HasBall)
        {
            if (player.Controller.CanSpecialMove)
            {
                player.SpecialMove();
            }
        }
        else if (CanTackle)
        {
            player.TacklePlayer(true);
        }
    }

    public void SpecialButtonExit()
    {
        if (CurrentController is { IsSprinting: true, Type: not FieldObjectType.Goalkeeper } controller)
        {
            controller.UpdateSprint(false);
        }
    }

    // ---- the goalkeeper's

    public void JumpLeftButtonClick() => KeeperToJump(_jumpLeftEnabled)?.JumpLeft();

    public void JumpRightButtonClick() => KeeperToJump(_jumpRightEnabled)?.JumpRight();

    IBrankarController? KeeperToJump(bool allowed) =>
        inputEnabled && allowed && SetPiece == GameState.PenaltyDefending
            ? CurrentController as IBrankarController
            : null;
}
