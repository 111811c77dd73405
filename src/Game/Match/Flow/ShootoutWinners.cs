namespace Strikora.Match;

/// <summary>
/// After the deciding kick of a shoot-out: behind a wipe the camera goes to whoever has won it, by his goal or between the
/// posts, and his team runs to him.
/// </summary>
sealed class ShootoutWinners(Game match)
{
    /// <summary>Until the whistle. They go on until the result shows.</summary>
    const float SecondsToWhistle = 2.5f;

    Team Winners => match.uiGameScore.HomeScore > match.uiGameScore.AwayScore ? match.HomeTeam : match.AwayTeam;

    Transform SpotOf(Team winners) => match.Stadium.CelebrationSpot(winners.FieldSide.Opposite());

    /// <summary>As soon as it is decided: by the time the picture goes to the winners, it comes down on them.</summary>
    public void ThrowConfetti()
    {
        if (Winners is { TeamDefinition: { } team } winners)
        {
            match.Crowd.Alive()?.Celebrate(team, SpotOf(winners));
        }
    }

    public void Celebrate()
    {
        if (match.Phase.CelebrateShootout())
        {
            match.goalScorerUi.Leave();
            match.transitionScreen.Play();
        }
    }

    public void Update()
    {
        if (match.Phase.Is(PhaseFlags.WipePeaked))
        {
            Place();
            match.Phase.WipeOpens();
        }
    }

    void Place()
    {
        var winners = Winners;
        var taker = match.SetPieces.Taker;
        var hero = taker?.ParentTeam == winners ? taker : winners.Brankar;
        var spot = SpotOf(winners);
        match.EndControl();
        winners.RunToHero(hero, spot);
        match.OtherTeam(winners).SinkDown(taker, spot);

        bool attacksLeft = winners.FieldSide == FieldSide.Right;
        match.CameraFollow.BlurEffect(false);
        match.CameraFollow.ShowCelebration(
            attacksLeft ? Core.CameraModeMatchGoalHome : Core.CameraModeMatchGoalAway,
            spot
        );
        match.CameraFollow.SetTarget(spot);
        match.Audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
    }

    /// <summary>The wipe is gone. The whistle follows after some seconds, or as soon as the player has seen enough.</summary>
    public IEnumerator<Wait> AwaitWhistle()
    {
        for (float time = 0; time < SecondsToWhistle && (match.IsPaused || !match.TappedPitch); time += Time.Delta)
        {
            yield return Wait.Frame;
        }
        match.Shootout.EndShootout();
    }
}
