namespace Strikora.Control;

// The Special button. Held, it means a sprint; tapped, a trick or a sliding tackle. For a goalkeeper there are two
// buttons, to dive left and right.
partial class PlayerInputManager
{
    /// <summary>Seconds for which a press can still mean a trick or a slide. After that, it only means a sprint.</summary>
    const float MaxTapSeconds = .5f;

    /// <summary>Seconds after the ball's arrival within which releasing the button still means a trick.</summary>
    const float LateTapSeconds = .1f;

    /// <summary>Time until which releasing the button means a trick or a sliding tackle.</summary>
    double _specialTapEndTime;

    void EndSpecialTapWithin(float seconds) => _specialTapEndTime = Math.Min(_specialTapEndTime, Time.Now + seconds);

    public void SpecialButtonDown()
    {
        if (inputEnabled && _specialEnabled && IsOpenPlay)
        {
            _specialTapEndTime = Time.Now + MaxTapSeconds;
        }
    }

    /// <summary>Makes the player sprint, even if the button was pressed before play resumed.</summary>
    public void SpecialButtonHeld()
    {
        if (inputEnabled && _specialEnabled && IsOpenPlay && Player is { IsGoalkeeper: false } player)
        {
            player.Controller.UpdateSprint(true);
        }
    }

    public void SpecialButtonClick()
    {
        bool isTap = Time.Now < _specialTapEndTime && CurrentController is { IsSprinting: false };
        EndSpecialTapWithin(0);
        if (Player is not { IsGoalkeeper: false } player)
        {
            return;
        }
        player.Controller.UpdateSprint(false); // releasing the button ends the sprint even while the controls are off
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

    // ---- the goalkeeper's buttons

    public void JumpLeftButtonClick() => KeeperWhoMayDive(_jumpLeftEnabled)?.JumpLeft();

    public void JumpRightButtonClick() => KeeperWhoMayDive(_jumpRightEnabled)?.JumpRight();

    IBrankarController? KeeperWhoMayDive(bool isButtonEnabled) =>
        inputEnabled && isButtonEnabled && SetPiece == GameState.PenaltyDefending
            ? CurrentController as IBrankarController
            : null;
}
