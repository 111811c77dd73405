namespace Strikora.Match;

// The result of a match, and how it is celebrated on the pitch.
partial class Game
{
    MatchResult PlayerResult(bool wasShootout)
    {
        int home = uiGameScore.HomeScore;
        int away = uiGameScore.AwayScore;
        bool isHome = Info.HomeTeamIsPc;
        var (mine, theirs) = isHome ? (home, away) : (away, home);
        if (!wasShootout || originalMatchResult?.FirstGame is not { } before)
        {
            return new(mine, theirs, mine, theirs, wasShootout);
        }
        var (mineBefore, theirsBefore) = isHome
            ? (before.HomeGoals, before.AwayGoals)
            : (before.AwayGoals, before.HomeGoals);
        return new(mine, theirs, mineBefore + (mine > theirs ? 1 : 0), theirsBefore + (theirs > mine ? 1 : 0), true);
    }

    /// <summary>Saves the result and celebrates it. Returns the camera mode for that.</summary>
    int WriteResult(bool wasShootout)
    {
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
        }
        var (won, trophy) = new MatchOutcome
        {
            Level = _currentPratciseMatch == null ? null : _currentCareer,
            Achievements = _achievProgress,
            Quests = _dailyQuestsProgress,
            Stats = _matchStats,
            Weather = Weather.StadionWeather,
        }.Write(PlayerResult(wasShootout));
        bool lifts = trophy && CelebrateTrophy();
        if (!lifts)
        {
            CelebrateResult();
        }
        if (won)
        {
            _audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
        }
        return lifts ? Core.CameraModeTrophyCelebration : Core.CameraModeFulltime;
    }

    bool CelebrateTrophy()
    {
        if (Database.Trophies.GetTrophyByType(Info.GameType) is not { MatchModel: { } model })
        {
            return false;
        }
        var (mine, captain) = Info.HomeTeamIsPc ? (HomeTeam, teamACaptain) : (AwayTeam, teamBCaptain);
        if (mine.TrophyCelebration(captain) is { } lifter)
        {
            var losers = OtherTeam(mine);
            losers.SeciHet();
            losers.Cry(true);
            lifter.SetAngle(180); // towards the camera
            lifter.Controller.GiveTrophy(TrophyModel.Create(model).Transform);
        }
        _phase.LiftTrophy();
        tapToContinueUi.Shown = true;
        PlayConfetti();
        return true;
    }

    void CelebrateResult()
    {
        if (uiGameScore.HomeScore == uiGameScore.AwayScore)
        {
            return;
        }
        var (winners, losers) =
            uiGameScore.HomeScore > uiGameScore.AwayScore ? (HomeTeam, AwayTeam) : (AwayTeam, HomeTeam);
        winners.Celebrate(true);
        losers.Cry(true);
    }

    public void PlayConfetti()
    {
        foreach (var system in finalKonfetti)
        {
            system.Loops = true;
            system.Play();
        }
    }

    public void StopConfetti()
    {
        foreach (var system in finalKonfetti)
        {
            system.Stop();
        }
    }
}
