namespace Strikora.Match;

// A level's match: it may begin in any minute and with any score, or be a shoot-out and nothing else.
partial class Game
{
    BaseCareerDefinition? _currentCareer;
    PratciseDefinition? _currentPratcise;
    PratciseMatchDefinition? _currentPratciseMatch;
    bool _isPratciseMatch;
    bool _isPratciseShootout;
    bool _secondHalfStart;
    PratciseBubble? _pratciseBubble;

    /// <summary>Prepares the chosen mode, and returns the clock's speed, 0 to 4.</summary>
    int PrepareByGameType()
    {
        var info = Info;
        _currentCareer = info.GameType switch
        {
            GameType.Pratcise => Database.Career.GetLevelDataById(info.PratciseId),
            GameType.DailyChallenge => Database.DailyChallenges.GetSpecialModeById(info.PratciseId),
            GameType.Copa => Database.Copa.GetLevelDataById(info.PratciseId),
            GameType.LoC => Database.LoC.GetLevelDataById(info.PratciseId),
            GameType.Euro => Database.Euro.GetLevelDataById(info.PratciseId),
            _ => null,
        };
        _currentPratcise = _currentCareer is CareerDefinition career
            ? Database.Pratcises.GetPratciseById(career.PratciseId)
            : null;
        int matchId = _currentCareer switch
        {
            CareerDefinition => _currentPratcise?.MatchId ?? 0,
            DailyChallengeSpecialDefinition challenge => challenge.MatchId,
            CupDefinition cup => cup.MatchId,
            _ => 0,
        };
        _currentPratciseMatch = matchId > 0 ? Database.Pratcises.GetPratciseMatchById(matchId) : null;

        if (_currentPratciseMatch is { } match && info.GameType != GameType.Euro)
        {
            ScriptedStart(match);
        }
        return info.GameType switch
        {
            GameType.Unknown => 0,
            GameType.Pratcise => SpeedOf(_currentPratciseMatch?.GameTimeMult ?? 1),
            _ => SpeedOf(info.MatchLength),
        };
    }

    static int SpeedOf(int length) => Math.Clamp(length, 1, 5) - 1;

    void ScriptedStart(PratciseMatchDefinition match)
    {
        uiGameTime.SetGameTime(match.StartTime, 0);
        _secondHalfStart = uiGameTime.IsSecondHalf;
        uiGameScore.SetScore(match.HomeScore, match.AwayScore);
        for (int i = 0; i < match.HomeScore; i++)
        {
            CountShot(TeamSide.Home);
        }
        for (int i = 0; i < match.AwayScore; i++)
        {
            CountShot(TeamSide.Away);
        }
        if (Info.GameType != GameType.Pratcise)
        {
            return;
        }
        _isPratciseMatch = true;
        if (match.StartTime >= 90)
        {
            _isPratciseShootout = true;
            FillShootoutStatistics();
        }
        CreateHint();
    }

    void CountShot(TeamSide side)
    {
        _stats.ShotStart(side);
        _stats.ShotOnTarget(side == TeamSide.Home ? TeamSide.Away : TeamSide.Home);
    }

    /// <summary>Makes up statistics for the ninety minutes that came before a scripted shoot-out.</summary>
    void FillShootoutStatistics()
    {
        for (int round = 0; round < 6; round++)
        {
            foreach (var side in new[] { TeamSide.Home, TeamSide.Away })
            {
                CountShot(side);
                _stats.Stats(side).Pass(completed: round < 3);
            }
        }
        _stats.Stats(TeamSide.Home).Posession(5);
        _stats.Stats(TeamSide.Away).Posession(5);
    }

    void CreateHint()
    {
        if (_currentPratcise == null)
        {
            return;
        }
        _pratciseBubble = pratciseBubbleTemplate.Create<PratciseBubble>();
        // A bubble counts y upwards.
        var focus = pratciseBubbleFocus.Position * new Vector2(1, -1);
        _pratciseBubble.Setup(
            HintText(_currentPratcise.DescriptionLong),
            focus,
            autoTurn: false,
            PratciseBubbleDirection.CenterTop,
            centerText: false
        );
        _pratciseBubble.Hide();
    }

    /// <summary>The hint stands in the prompt's place, and may be the first that a player hears of the keys.</summary>
    string HintText(string description)
    {
        if (_isPratciseShootout)
        {
            // A taller bubble would hide the ball.
            return HintKeys.AddTo(description, LevelButtons.Shoot | LevelButtons.Dive | LevelButtons.NoStick);
        }
        var buttons = LevelButtons.Pass | LevelButtons.Shoot | LevelButtons.Special;
        return $"{HintKeys.AddTo(description, buttons)}\n<size=26>{Loc.Get("tap_play")}</size>";
    }
}
