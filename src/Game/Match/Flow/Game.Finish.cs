namespace Strikora.Match;

// Two seconds after the whistle: shoot-out, result window, or the second half.
partial class Game
{
    const float WhistleToResult = 2;

    LoCProgress? _locProgress;
    TournamentProgress? _tournamentProgress;
    int _xpBefore;
    int _xpAfter;

    public bool IsWaitingForFinalTap => _waitingForTapFinal;

    bool IsDraw => uiGameScore.HomeScore == uiGameScore.AwayScore;

    void UpdateMatchFinishing()
    {
        _matchFinishingTimer += Time.Delta;
        // The frame in which a pause begins still has its time, and the result must not take the pause window's place.
        if (_matchFinishingTimer < WhistleToResult || IsPaused)
        {
            return;
        }
        _isMatchFinishing = false;
        ForgetOwnerChange();
        foreach (var team in BothTeams)
        {
            team.Brankar?.StopAll(force: true);
        }
        int camera = Core.CameraModeFulltime;
        ToggleGameUi(false);

        bool fullTime = uiGameTime.IsFullTime;
        bool shootout = fullTime && !_isPenaltyShootout && NeedsShootout();
        if (fullTime)
        {
            uiGameResultWindow.SetFullTime(shootout);
        }
        else
        {
            uiGameResultWindow.SetHalfTime();
        }
        uiGameResultWindow.ResetValues();
        ShowScore();
        _xpBefore = 0;
        _xpAfter = 0;
        if (!fullTime)
        {
            uiGameTime.SetHalfTime();
        }
        else
        {
            PenaltyArrow.Hide();
            if (!shootout)
            {
                camera = WriteResult() ?? camera;
            }
        }
        uiGameResultWindow.SetValues(false, _xpBefore, _xpAfter);
        if (!_waitingForTapFinal)
        {
            uiGameResultWindow.Show();
        }
        _isPenaltyShootout = false;
        CameraFollow.BlurEffect(false);
        CameraFollow.SwitchCameraMode(camera);
    }

    void ShowScore()
    {
        int home = uiGameScore.HomeScore;
        int away = uiGameScore.AwayScore;
        if (!_isPenaltyShootout || originalMatchResult?.FirstGame is not { } before)
        {
            uiGameResultWindow.SetScore(home, away, 0, 0, _isPenaltyShootout, _isPratciseShootout);
        }
        else
        {
            uiGameResultWindow.SetScore(
                before.HomeGoals + (home > away ? 1 : 0),
                before.AwayGoals + (away > home ? 1 : 0),
                before.HomeGoals,
                before.AwayGoals,
                wasShootout: true,
                wasScripted: false
            );
        }
    }

    /// <summary>Whether a level score leaves something to decide; two legs count together.</summary>
    bool NeedsShootout() =>
        Info.GameType switch
        {
            GameType.QuickMatch or GameType.Pratcise => IsDraw,
            GameType.Copa => IsDraw && _currentCareer is CopaDefinition { CopaLevelType: not CopaNodeType.GroupMatch },
            GameType.Euro => IsDraw && _currentCareer is EuroDefinition { EuroLevelType: not EuroNodeType.GroupMatch },
            GameType.LoC => LoCNeedsShootout(),
            GameType.Tournament => Info.Stage == Core.TournamentStagePlayOff && TournamentNeedsShootout(),
            _ => false,
        };

    bool LoCNeedsShootout()
    {
        int stage = Info.Stage;
        if (stage == 6)
        {
            return IsDraw;
        }
        if (
            stage % 2 == 0
            || FirstLeg(stage) is not { } first
            || !GameData.GetInt(Core.SelectedLoCTeamIDKey, out int team)
            || team < 1
        )
        {
            return false;
        }
        var (homeBefore, awayBefore) =
            Info.HomeTeamId == team ? (first.MyScore, first.TheirScore) : (first.TheirScore, first.MyScore);
        return uiGameScore.HomeScore + homeBefore == uiGameScore.AwayScore + awayBefore;
    }

    LoCMatchProgressNode? FirstLeg(int stage)
    {
        if (_locProgress == null)
        {
            var progress = new LoCProgress();
            if (!progress.LoadProgress(false))
            {
                return null;
            }
            _locProgress = progress;
        }
        return _locProgress.Save?.GetMatch(stage - 1) as LoCMatchProgressNode;
    }

    bool TournamentNeedsShootout()
    {
        if (Info.Round == 3)
        {
            return IsDraw;
        }
        if (
            !LoadTournament(out int team)
            || _tournamentProgress!.GetMatch(Info.Round, team, true) is not { FirstGame: { } first } tie
        )
        {
            return false;
        }
        var (homeBefore, awayBefore) =
            tie.HomeTeamId == Info.HomeTeamId ? (first.HomeGoals, first.AwayGoals) : (first.AwayGoals, first.HomeGoals);
        return uiGameScore.HomeScore + homeBefore == uiGameScore.AwayScore + awayBefore;
    }

    bool LoadTournament(out int team)
    {
        if (!GameData.GetInt(Core.SelectedTournamentTeamIDKey, out team) || team < 1)
        {
            return false;
        }
        if (_tournamentProgress != null)
        {
            return true;
        }
        var progress = new TournamentProgress();
        if (!progress.LoadProgress())
        {
            return false;
        }
        _tournamentProgress = progress;
        return true;
    }

    /// <summary>Ends the trophy celebration and shows the result.</summary>
    void ShowFinalResult()
    {
        uiGameResultWindow.Show();
        StopConfetti();
        _waitingForTapFinal = false;
        tapToContinueUi.Shown = false;
    }
}
