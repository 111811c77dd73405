using Engine.Drawing;

namespace Strikora.Match;

// From the ball in the net to the next kick-off, and from one half to the other.
partial class Game
{
    const float GoalMoment = 1.2f;

    bool _wasOwnGoal;
    BallOwner? _goalScorer;
    int _goalScorerId;
    int _assisterId;

    public void Goal(Team scorerTeam, bool ownGoal)
    {
        if (_phase.Is(PhaseFlags.Goal | PhaseFlags.KickFailed | PhaseFlags.WaitingForKeeper | PhaseFlags.Finishing))
        {
            return;
        }
        _whistle.Reset();
        if (IsPenaltyShootout)
        {
            ShootoutGoal();
        }
        else
        {
            PlayGoal(scorerTeam, ownGoal);
        }
    }

    void PlayGoal(Team scorerTeam, bool ownGoal)
    {
        if (!_phase.GoalScored(isCelebrated: !ownGoal))
        {
            return;
        }
        _audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
        _wasOwnGoal = ownGoal;
        if (scorerTeam.TeamSide == TeamSide.Away)
        {
            uiGameScore.IncAwayScore(updateValue: true);
        }
        else
        {
            uiGameScore.IncHomeScore(updateValue: true);
        }
        _stats.ResetPassFlag();
        uiGameTime.PausePlaying();
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: false, includeGoalkeeper: true);
        }

        _goalScorer = _ball.Owner ?? _ball.PreviousOwner;
        _goalScorerId = _ball.ScorerId;
        _assisterId = _goalScorerId <= 0 || ownGoal ? 0 : _ball.AssisterId;
        if (_ball.Owner is { } holder)
        {
            // He walked it in: it rolls on from his feet.
            var forward = holder.Transform.Forward;
            holder.GiveBall(null);
            _ball.PassTo(_ball.Position + forward * 4, .25f, isThrow: false, updateMarker: false, updateStats: false);
        }
        EndControl();
        if (ownGoal)
        {
            PlayOwnGoal(scorerTeam);
        }
        else
        {
            PlayCelebration(scorerTeam);
        }
    }

    void PlayOwnGoal(Team scorerTeam)
    {
        scorerTeam.Celebrate(true);
        OtherTeam(scorerTeam).Cry(true);
        _goalScorer?.Controller.Cry(c: true, rootMotion: true, 4);
        ShowGoalInfo();
    }

    void PlayCelebration(Team scorerTeam)
    {
        var spot = _stadium.CelebrationSpot(scorerTeam.FieldSide.Opposite()).Position;
        scorerTeam.Celebrate(true, spot, _goalScorer as SoccerPlayer);
        if (scorerTeam.IsPlayerControlled)
        {
            CountGoal();
        }
        OtherTeam(scorerTeam).Cry(true);
        if (scorerTeam.TeamDefinition is { } scorers)
        {
            _c.Alive()?.ShowerScorers(scorers, spot);
        }
        _c.Alive()?.PlayParticles(smoke: false, konfety: true, flash: true);
        Run(LookAtTheNet());
    }

    /// <summary>Delays the wipe, so that the ball is seen in the net.</summary>
    IEnumerator<Wait> LookAtTheNet()
    {
        yield return Wait.Seconds(GoalMoment);
        _phase.CloseWipe();
        transitionScreen.Play();
    }

    void CountGoal()
    {
        if (Info.GameType == GameType.QuickMatch)
        {
            _dailyQuestsProgress.UpdateQuest(Core.QuestQuickMatchGoals);
        }
        UpdateAchiev(Core.AchievementGeneralGoalsId);
        UpdateAchiev(
            Info.GameType switch
            {
                GameType.Tournament => Core.AchievementTournamentGoalsId,
                GameType.LoC => Core.AchievementChampionsGoalsId,
                GameType.Copa => Core.AchievementCopaGoalsId,
                _ => 0,
            }
        );
    }

    public void ShowGoalInfo()
    {
        var team = _goalScorer?.ParentTeam;
        var logo = BannerFlagOf(team);
        if (_goalScorerId > 0 && FindPlayer(_goalScorerId) is { } scorer)
        {
            // Own goals and the kicks of a shoot-out don't count for their scorer.
            bool counts = !_wasOwnGoal && !IsPenaltyShootout;
            if (counts)
            {
                _matchStats.AddGoal(_goalScorerId);
            }
            int goals = _matchStats.GetGoals(_goalScorerId);
            bool hattrick = counts && goals % 3 == 0;
            if (hattrick && team is { IsPlayerControlled: true })
            {
                _dailyQuestsProgress.UpdateQuest(Core.QuestHattricks);
            }
            if (IsPenaltyShootout)
            {
                goalScorerUi.SetKicker(logo, scorer, Loc.Get("penalty_scored"));
            }
            else
            {
                goalScorerUi.SetScorer(logo, scorer, goals, _wasOwnGoal);
            }
            if (
                !hattrick
                && !_wasOwnGoal
                && _assisterId > 0
                && State == GameState.Match
                && FindPlayer(_assisterId) is { } assister
                && team?.GetPlayerByID(_assisterId) is not null
            )
            {
                goalScorerUi.SetAssister(logo, assister);
                _matchStats.AddAssist(_assisterId);
            }
        }
        else
        {
            goalScorerUi.SetScorer(logo, 9, Loc.Get("game_unknown_scorer", "Player"), _wasOwnGoal);
        }
        goalScorerUi.Show();
    }

    static Texture? BannerFlagOf(Team? team) =>
        Info.GameType == GameType.Copa ? team?.TeamDefinition?.AlternateFlag : team?.TeamDefinition?.Flag;

    TeamPlayerDefinition? FindPlayer(int id) => Database.Players.GetTeamPlayerById(id, teamA.ID, teamB.ID);

    // ---- the wipe reports

    public void TransitionPrePeaked()
    {
        if (_phase.Is(PhaseFlags.ThrowIn) && _tenCoVhadzuje is { } thrower)
        {
            thrower.StopMovement(force: false);
            thrower.Controller.ForceStopAnimations();
        }
    }

    public void TransitionPeaked()
    {
        if (_phase.Is(PhaseFlags.WaitingForWipe))
        {
            _phase.WipeCovers();
        }
    }

    public void TransitionEnded()
    {
        if (IsPenalty || State == GameState.Corner)
        {
            LetTakerKick(_standardTaker);
        }
        else if (_phase.Is(PhaseFlags.Celebration))
        {
            ShowGoalInfo();
            _phase.ShowScorer();
        }
        else if (_phase.Is(PhaseFlags.Goal))
        {
            _wasOwnGoal = false;
            _phase.AwaitKickOffAfterGoal();
        }
        else if (IsKickIn && State == GameState.Match)
        {
            SetGoalKeeperHasBall();
        }
        else if (IsThrowIn)
        {
            LetTakerKick(_ball.Owner);
            if (_phase.Is(PhaseFlags.WaitingForComputer))
            {
                Controls.Show();
            }
        }
    }

    void LetTakerKick(BallOwner? taker)
    {
        _aiPenaltyTimer = 0;
        _phase.TakerIsReady(isComputer: taker is { ParentTeam.IsPlayerControlled: false });
    }

    void UpdateTransitionPeakGoalCelebration()
    {
        Controls.Hide();
        if (_goalScorer is not { } scorer)
        {
            return;
        }
        if (scorer.ParentTeam.FieldSide == FieldSide.Right)
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeMatchGoalHome);
        }
        else
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeMatchGoalAway);
            _stadium.SetLightRotation(180);
        }
        CameraFollow.SetTarget(scorer.Transform);
        if (scorer is SoccerPlayer player)
        {
            var spot = _stadium.CelebrationSpot(player.ParentTeam.FieldSide.Opposite());
            player.ParentTeam.MeetCamera(player, spot);
            player.ParentTeam.Join(player, spot);
            foreach (var team in BothTeams)
            {
                team.LeaveViewOf(player, spot);
            }
        }
    }

    void UpdateTransitionPeakGoal()
    {
        foreach (var team in BothTeams)
        {
            team.Brankar?.Stop(true);
        }
        _c.Alive()?.StopParticles(smoke: true, konfety: true, flash: true);
        Controls.Show();
        if (_goalScorer is { } scorer)
        {
            tapToPlayUi.Shown = true;
            fieldOverlay.ShowDefault();
            UpdateOverlayScore();
            CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
            ResetTeams(_wasOwnGoal ? OtherTeam(scorer.ParentTeam) : scorer.ParentTeam, moveToKickOffPosition: true);
            scorer.Controller.StandStill(scorer.Transform.Angles.Y);
            _goalScorer = null;
        }
        _stadium.SetLightRotation(0);
    }

    /// <summary>Everybody back; the side that conceded has the ball.</summary>
    public void ResetTeams(Team previousOwner, bool moveToKickOffPosition)
    {
        foreach (var team in BothTeams)
        {
            team.ResetAllPlayers();
        }
        var kicking = OtherTeam(previousOwner);
        var taker = kicking.GetKickoffPlayer();
        if (taker is { HasBall: false })
        {
            taker.GiveBall(_ball);
            CameraFollow.ForceUpdate();
        }
        if (!moveToKickOffPosition)
        {
            return;
        }
        _stadium.ApplyKickOffPositions(kicking, isAttacker: true);
        _stadium.ApplyKickOffPositions(previousOwner, isAttacker: false);
        PlaceOnSpot(taker);
        if (previousOwner.IsPlayerControlled && previousOwner.GetKickoffPlayer() is { IsPlayerControlled: false } own)
        {
            SwitchControlledPlayer(own, ignoreTimer: true, force: true);
        }
    }

    /// <summary>Each board shows the team that defends its side.</summary>
    public void UpdateOverlayScore()
    {
        bool first = uiGameTime.IsFirstHalf;
        fieldOverlay.SetHomeScore(first ? uiGameScore.HomeScore : uiGameScore.AwayScore);
        fieldOverlay.SetAwayScore(first ? uiGameScore.AwayScore : uiGameScore.HomeScore);
    }

    void DimScore() => uiGameScore.SetAlpha(.3f, instant: false);

    public void ScoreFullAlpha() => uiGameScore.SetAlpha(1, instant: false);

    public void NextHalf()
    {
        foreach (var team in BothTeams)
        {
            team.SwitchSide();
        }
        uiGameResultWindow.Hide();
        PlaceOnSpot(teamB.GetKickoffPlayer());
        if (teamB is { IsPlayerControlled: false } && teamA.GetKickoffPlayer() is { } own)
        {
            SwitchControlledPlayer(own, ignoreTimer: true, force: true);
        }
        ShowBoards(teamBDef, uiGameScore.AwayScore, teamADef, uiGameScore.HomeScore);
        FlyToKickOff();
    }
}
