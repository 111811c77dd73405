using Engine.Drawing;

namespace Strikora.Match;

/// <summary>What happens after a goal, until the teams are in position for the kick-off.</summary>
sealed class Goals(Game match)
{
    // Seconds for which the camera shows the ball in the net, and then the scorer.
    const float ShowBallInNetSeconds = .4f;
    const float ShowScorerSeconds = .8f;

    /// <summary>
    /// Goals of each player, by side and player id. The side is needed because a club may play against itself.
    /// </summary>
    readonly Dictionary<(TeamSide?, int), int> goalsByPlayer = [];

    bool wasOwnGoal;
    BallOwner? scorer;
    int scorerId;
    int assisterId;

    /// <summary>Who has scored in this match, and how often.</summary>
    public MatchStats Scorers { get; } = new();

    /// <summary>The team that the last goal counts for.</summary>
    public Team? LastScoringTeam => wasOwnGoal ? match.OtherTeam(scorer?.ParentTeam) : scorer?.ParentTeam;

    static GameInfo Info => GameInfo.Instance;

    public void Goal(Team scorerTeam, bool ownGoal)
    {
        if (match.IsPenaltyShootout)
        {
            match.Shootout.Goal();
            return;
        }
        if (match.Phase.Is(PhaseFlags.Goal | PhaseFlags.AfterFinalWhistle))
        {
            return;
        }
        match.FullTime.AddedTime.Reset();
        StopPlayForGoal(scorerTeam, ownGoal);
    }

    void StopPlayForGoal(Team scorerTeam, bool ownGoal)
    {
        if (!match.Phase.StopForGoal(isCelebrated: !ownGoal))
        {
            return;
        }
        match.Audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
        wasOwnGoal = ownGoal;
        if (scorerTeam.TeamSide == TeamSide.Away)
        {
            match.uiGameScore.IncAwayScore(updateValue: true);
        }
        else
        {
            match.uiGameScore.IncHomeScore(updateValue: true);
        }
        match.Stats.ResetPassFlag();
        match.uiGameTime.PausePlaying();
        foreach (var team in match.BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
        }

        scorer = match.Ball.Owner ?? match.Ball.PreviousOwner;
        scorerId = match.Ball.ScorerId;
        assisterId = scorerId <= 0 || ownGoal ? 0 : match.Ball.AssisterId;
        if (match.Ball.Owner is { } holder)
        {
            // A player has run into the goal with the ball, which now rolls on.
            var forward = holder.Transform.Forward;
            holder.GiveBall(null);
            match.Ball.PassTo(
                match.Ball.Position + forward * 4,
                .25f,
                isThrow: false,
                updateMarker: false,
                updateStats: false
            );
        }
        match.EndUserControl();
        if (ownGoal)
        {
            ReactToOwnGoal(scorerTeam);
        }
        else
        {
            CelebrateGoal(scorerTeam);
        }
    }

    void ReactToOwnGoal(Team scorerTeam)
    {
        scorerTeam.Celebrate(true);
        match.OtherTeam(scorerTeam).Cry(true);
        scorer?.Controller.Cry(isCrying: true, rootMotion: true, 4);
        ShowGoalInfo();
    }

    void CelebrateGoal(Team scorerTeam)
    {
        var spot = match.Stadium.CelebrationSpot(scorerTeam.FieldSide.Opposite(), match.CameraFollow.NormalPlayYaw);
        scorerTeam.Celebrate(true, spot.Position, scorer as SoccerPlayer);
        if (scorerTeam.IsPlayerControlled)
        {
            CountGoalForAchievements();
        }
        match.OtherTeam(scorerTeam).Cry(true);
        if (scorerTeam.TeamDefinition is { } scorers)
        {
            match.Crowd.IfAlive()?.Celebrate(scorers, spot);
        }
        match.Run(ShowGoalBeforeWipe());
    }

    /// <summary>Shows the ball in the net, then follows the scorer, then closes the wipe.</summary>
    IEnumerator<Wait> ShowGoalBeforeWipe()
    {
        yield return Wait.Seconds(ShowBallInNetSeconds);
        if (scorer is not null)
        {
            match.CameraFollow.ChangeTargetSmoothly(scorer.Transform);
        }
        yield return Wait.Seconds(ShowScorerSeconds);
        match.Phase.CloseWipe();
        match.transitionScreen.Play();
    }

    /// <summary>
    /// Places the camera near the scorer while the wipe hides it, and moves other players out of its view.
    /// </summary>
    public void UpdateTransitionPeakGoalCelebration()
    {
        match.Controls.Hide();
        if (scorer is null)
        {
            return;
        }
        var side = scorer.ParentTeam.FieldSide;
        var spot = match.Stadium.CelebrationSpot(side.Opposite(), match.CameraFollow.NormalPlayYaw);
        match.CameraFollow.ShowCelebration(
            side == FieldSide.Right ? Core.CameraModeMatchGoalHome : Core.CameraModeMatchGoalAway,
            spot
        );
        match.CameraFollow.SetTarget(scorer.Transform);
        if (scorer is SoccerPlayer player)
        {
            player.ParentTeam.PlaceScorerForRun(player, spot);
            player.ParentTeam.PlaceMatesBesideScorer(player, spot);
            foreach (var team in match.BothTeams)
            {
                team.ClearViewOfScorer(player, spot);
            }
        }
    }

    /// <summary>Shows the banner with the scorer, which stays until the user taps.</summary>
    public void ShowGoalInfo()
    {
        const int strikersNumber = 9;
        var banner = match.goalScorerUi;
        var logo = GetBannerFlag(scorer?.ParentTeam);
        if (scorerId <= 0 || FindPlayer(scorerId) is not { } player)
        {
            banner.SetScorer(logo, strikersNumber, Loc.Get("game_unknown_scorer", "Player"), wasOwnGoal);
        }
        else if (match.IsPenaltyShootout)
        {
            banner.SetPlayer(logo, player, Loc.Get("penalty_scored"));
        }
        else if (wasOwnGoal)
        {
            banner.SetScorer(logo, player, numOfGoals: 0, ownGoal: true);
        }
        else
        {
            CountGoalAndShowScorer(player, logo);
        }
        banner.Show(asksForTap: !match.IsPenaltyShootout);
    }

    void CountGoalAndShowScorer(TeamPlayerDefinition player, Texture? logo)
    {
        Scorers.AddGoal(scorerId);
        var team = scorer?.ParentTeam;
        var playerKey = (team?.TeamSide, scorerId);
        int goals = goalsByPlayer[playerKey] = goalsByPlayer.GetValueOrDefault(playerKey) + 1;
        match.goalScorerUi.SetScorer(logo, player, goals, ownGoal: false);
        bool hattrick = goals % 3 == 0;
        if (hattrick && team is { IsPlayerControlled: true })
        {
            match.UserProgress.Quests.UpdateQuestProgress(Core.QuestHattricks);
        }
        if (assisterId > 0 && FindPlayer(assisterId) is { } assister && team?.GetPlayerByID(assisterId) is not null)
        {
            Scorers.AddAssist(assisterId);
            if (!hattrick)
            {
                match.goalScorerUi.SetAssister(logo, assister);
            }
        }
    }

    /// <summary>Hides the banner after the user's tap, and starts the wipe before the kick-off.</summary>
    public void CloseBanner()
    {
        if (!match.IsWipeRunning && match.Phase.ReturnToCentre())
        {
            match.Audio.Stop();
            match.goalScorerUi.FadeOut();
            match.transitionScreen.Play();
        }
    }

    /// <summary>Places the teams for the kick-off while the wipe hides them.</summary>
    public void UpdateTransitionPeakGoal()
    {
        foreach (var team in match.BothTeams)
        {
            team.Brankar?.Stop(true);
        }
        match.Crowd.IfAlive()?.StopParticles(smoke: true, konfety: true, flash: true);
        match.Controls.Show();
        if (scorer is not null)
        {
            match.tapToPlayUi.Shown = true;
            match.fieldOverlay.ShowDefault();
            match.KickOff.UpdateOverlayScore();
            match.CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
            match.KickOff.ResetTeams(LastScoringTeam!);
            scorer.Controller.StandStill(scorer.Transform.Angles.Y);
            scorer = null;
        }
    }

    // ---- who scored

    /// <summary>Records the taker of a successful penalty in a shoot-out as the scorer.</summary>
    public void SetPenaltyScorer(SoccerPlayer taker)
    {
        wasOwnGoal = false;
        scorer = taker;
        scorerId = taker.ID;
        assisterId = 0;
    }

    void CountGoalForAchievements()
    {
        if (Info.GameType == GameType.QuickMatch)
        {
            match.UserProgress.Quests.UpdateQuestProgress(Core.QuestQuickMatchGoals);
        }
        match.UserProgress.UpdateAchiev(Core.AchievementGeneralGoalsId);
        match.UserProgress.UpdateAchiev(
            Info.GameType switch
            {
                GameType.Tournament => Core.AchievementTournamentGoalsId,
                GameType.LoC => Core.AchievementChampionsGoalsId,
                GameType.Copa => Core.AchievementCopaGoalsId,
                _ => 0,
            }
        );
    }

    public static Texture? GetBannerFlag(Team? team) =>
        Info.GameType == GameType.Copa ? team?.TeamDefinition?.AlternateFlag : team?.TeamDefinition?.Flag;

    public TeamPlayerDefinition? FindPlayer(int id) =>
        Database.Players.GetTeamPlayerById(id, match.teamA.ID, match.teamB.ID);
}
