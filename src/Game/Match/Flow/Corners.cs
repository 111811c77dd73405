namespace Strikora.Match;

/// <summary>Corner kicks, from the ball over the goal line until the kick.</summary>
sealed class Corners(Game match)
{
    const float AimRange = 22.5f;

    public StadiumCornerSide CornerSide { get; private set; }

    /// <param name="side">The half of the defending team.</param>
    public void Give(FieldSide side)
    {
        if (!match.IsPlaying || !match.Phase.BallOutForCorner())
        {
            return;
        }
        CornerSide = match.Ball.Position.Z >= 0 ? StadiumCornerSide.Top : StadiumCornerSide.Bottom;
        match.SetPieces.SetTaker(null, side);
        if (match.Ball.Owner is { } owner)
        {
            if (owner.Type == FieldObjectType.FieldPlayer)
            {
                owner.Controller.ForceStopAnimations();
            }
            else
            {
                owner.Controller.StopCharacter(stopNav: true, force: true);
            }
        }
        match.PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.Corner);
        match.SetPieces.StopPlay();
    }

    public void UpdateGameStateCorner()
    {
        if (match.Phase.Is(PhaseFlags.WipePeaked))
        {
            Place();
            match.Phase.WipeOpens();
        }
        if (match.SetPieces.ComputerRunsUp(Core.AIPenaltyTimeout))
        {
            match.SetPieces.Taker?.ShootBall();
            match.ValidateOwnerChange();
        }
    }

    /// <summary>Places the ball, the taker, both teams and the camera while the wipe hides them.</summary>
    void Place()
    {
        foreach (var team in match.BothTeams)
        {
            if (team.Brankar is { } keeper)
            {
                keeper.Stop(true);
                keeper.Controller.ResetPosition(true);
            }
        }
        var end = match.SetPieces.StandardSide;
        var corner = match.Stadium.Corner(end, CornerSide);
        match.CameraFollow.ShowCorner(corner);
        var ballPlace = corner.BallPosition.Position;
        match.SetPieces.SetupBallForSpecialMode(ballPlace);

        var defending = match.teamA.FieldSide == end ? match.teamA : match.teamB;
        var attacking = match.OtherTeam(defending);
        defending.ApplyCornerFormation(match.Stadium.DefenseCornerFormation, ballPlace, false, end, CornerSide);
        var taker = attacking.ApplyCornerFormation(
            match.Stadium.AttackCornerFormation,
            ballPlace,
            true,
            end,
            CornerSide
        );
        match.SetPieces.SetTaker(taker, end);
        if (taker is null)
        {
            return;
        }

        // The taker owns the ball, but the ball stays on its spot: attached to the taker, it would not fly.
        match.Ball.UpdateOwnership(taker, force: true);
        taker.SetPosition(corner.PlayerPosition.Position, useDefaultY: true);
        taker.SetAngle(corner.PlayerPosition.Angles.Y);
        if (attacking.IsPlayerControlled)
        {
            match.Controls.Show();
            match.Controls.SwitchByState(GameState.Corner, false);
            match.SwitchControlledPlayer(taker, ignoreTimer: true, force: true);
            match.playerSelector.Show(false); // the aim arrow marks the taker
            taker.Controller.EnableArrow(false);
            match.PenaltyArrow.Show(b: true, showAimLine: true);
            SetupCornerArrow(end, ballPlace);
        }
        else
        {
            if (defending.GetClosestPlayer(ballPlace, null, includeGoalkeeper: false) is { } nearest)
            {
                match.SwitchControlledPlayer(nearest, ignoreTimer: true, force: true);
            }
            match.Controls.Hide();
        }
    }

    void SetupCornerArrow(FieldSide end, Vector3 ballPlace)
    {
        match.PenaltyArrow.SetConstraintsX(-AimRange, AimRange);
        float yaw = end == FieldSide.Right ? Core.CornerKickRightAngle : Core.CornerKickLeftAngle;
        match.PlaceArrow(ballPlace, CornerSide == StadiumCornerSide.Top ? -yaw : yaw);
    }

    /// <summary>Called when the ball has left the taker's foot.</summary>
    public void CornerKickStart()
    {
        if (!match.Phase.SetPieceTaken())
        {
            return;
        }
        if (match.SetPieces.Taker is { ParentTeam.IsPlayerControlled: true })
        {
            match.SetPieces.FollowKick();
        }
        match.CameraFollow.GlideTo(Core.CameraModeDefault);
        match.SetPieces.StopStandard();
    }
}
