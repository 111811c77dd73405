namespace Strikora.Match;

/// <summary>
/// The celebration after a shoot-out. The winners run to the player who decided it: the last scorer or the goalkeeper.
/// </summary>
sealed class ShootoutCelebration(Game match)
{
    /// <summary>
    /// Seconds from the start of the celebration until the whistle. The players go on celebrating until the result
    /// appears.
    /// </summary>
    const float SecondsToWhistle = 2.5f;

    Team WinningTeam => match.uiGameScore.HomeScore > match.uiGameScore.AwayScore ? match.HomeTeam : match.AwayTeam;

    Transform GetCelebrationSpot(Team winners) => match.Stadium.CelebrationSpot(winners.FieldSide.Opposite());

    /// <summary>
    /// Throws confetti where the winners will celebrate. Called as soon as the shoot-out is decided, so that the
    /// confetti falls by the time the camera gets there.
    /// </summary>
    public void ThrowConfetti()
    {
        if (WinningTeam is { TeamDefinition: { } team } winners)
        {
            match.Crowd.IfAlive()?.Celebrate(team, GetCelebrationSpot(winners));
        }
    }

    public void Celebrate()
    {
        if (match.Phase.CelebrateShootout())
        {
            match.goalScorerUi.FadeOut();
            match.transitionScreen.Play();
        }
    }

    public void Update()
    {
        if (match.Phase.Is(PhaseFlags.WipeClosed))
        {
            PlaceTeamsForCelebration();
            match.Phase.OpenWipe();
        }
    }

    void PlaceTeamsForCelebration()
    {
        var winners = WinningTeam;
        var taker = match.SetPieces.Taker;
        var hero = taker?.ParentTeam == winners ? taker : winners.Brankar;
        var spot = GetCelebrationSpot(winners);
        match.EndUserControl();
        winners.GatherAroundShootoutWinner(hero, spot);
        match.OtherTeam(winners).SinkDownBehindWinners(taker, spot);

        bool attacksLeft = winners.FieldSide == FieldSide.Right;
        match.CameraFollow.BlurEffect(false);
        match.CameraFollow.ShowCelebration(
            attacksLeft ? Core.CameraModeMatchGoalHome : Core.CameraModeMatchGoalAway,
            spot
        );
        match.CameraFollow.SetTarget(spot);
        match.Audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
    }

    /// <summary>Ends the shoot-out after some seconds of celebration, or as soon as the user taps.</summary>
    public IEnumerator<Wait> EndAfterCelebration()
    {
        for (float time = 0; time < SecondsToWhistle && (match.IsPaused || !match.WasPitchTapped); time += Time.Delta)
        {
            yield return Wait.NextFrame;
        }
        match.FullTime.BlowFinalWhistle();
    }
}
