namespace Strikora.Match;

/// <summary>
/// The level that a match belongs to, if any. Its match may begin in any minute and with any score, or consist of a
/// shoot-out only.
/// </summary>
sealed class MatchLevel(Game match)
{
    /// <summary>
    /// Interface units by which the hint in a shoot-out is moved to the right, so that it hides neither kicker, ball
    /// nor button.
    /// </summary>
    const float ShootoutHintOffset = 314;

    PratciseDefinition? practice;
    PratciseMatchDefinition? scriptedMatch;

    public BaseCareerDefinition? Definition { get; private set; }

    /// <summary>The level that is won or lost with this match, or null if the match belongs to none.</summary>
    public BaseCareerDefinition? LevelForResult => scriptedMatch == null ? null : Definition;

    /// <summary>Whether the match is a level of the career. Such a match begins without line-ups.</summary>
    public bool IsCareerLevel { get; private set; }
    public bool IsShootout { get; private set; }
    public PratciseBubble? Hint { get; private set; }

    static GameInfo Info => GameInfo.Instance;

    /// <summary>Prepares the match for the chosen mode, and returns its length, from 0 (shortest) to 4.</summary>
    public int PrepareAndGetLengthIndex()
    {
        var info = Info;
        Definition = info.GameType switch
        {
            GameType.Pratcise => Database.Career.GetLevelDataById(info.PratciseId),
            GameType.DailyChallenge => Database.DailyChallenges.GetSpecialModeById(info.PratciseId),
            GameType.Copa => Database.Copa.GetLevelDataById(info.PratciseId),
            GameType.LoC => Database.LoC.GetLevelDataById(info.PratciseId),
            GameType.Euro => Database.Euro.GetLevelDataById(info.PratciseId),
            _ => null,
        };
        practice = Definition is CareerDefinition career ? Database.Pratcises.GetPratciseById(career.PratciseId) : null;
        int matchId = Definition switch
        {
            CareerDefinition => practice?.MatchId ?? 0,
            DailyChallengeSpecialDefinition challenge => challenge.MatchId,
            CupDefinition cup => cup.MatchId,
            _ => 0,
        };
        scriptedMatch = matchId > 0 ? Database.Pratcises.GetPratciseMatchById(matchId) : null;

        if (scriptedMatch is not null && info.GameType != GameType.Euro)
        {
            ApplyScriptedStart(scriptedMatch);
        }
        return info.GameType switch
        {
            GameType.Unknown => 0,
            GameType.Pratcise => GetLengthIndex(scriptedMatch?.GameTimeMult ?? 1),
            _ => GetLengthIndex(info.MatchLength),
        };
    }

    static int GetLengthIndex(int length) => Math.Clamp(length, 1, 5) - 1;

    void ApplyScriptedStart(PratciseMatchDefinition start)
    {
        match.uiGameTime.SetGameTime(start.StartTime, 0);
        match.uiGameScore.SetScore(start.HomeScore, start.AwayScore);
        for (int i = 0; i < start.HomeScore; i++)
        {
            CountShot(TeamSide.Home);
        }
        for (int i = 0; i < start.AwayScore; i++)
        {
            CountShot(TeamSide.Away);
        }
        if (Info.GameType != GameType.Pratcise)
        {
            return;
        }
        IsCareerLevel = true;
        if (start.StartTime >= 90)
        {
            IsShootout = true;
            FillShootoutStatistics();
        }
        CreateHint();
    }

    void CountShot(TeamSide side)
    {
        match.Stats.ShotStart(side);
        match.Stats.ShotOnTarget(side == TeamSide.Home ? TeamSide.Away : TeamSide.Home);
    }

    /// <summary>Makes up statistics for the ninety minutes that came before a scripted shoot-out.</summary>
    void FillShootoutStatistics()
    {
        for (int round = 0; round < 6; round++)
        {
            foreach (var side in new[] { TeamSide.Home, TeamSide.Away })
            {
                CountShot(side);
                match.Stats.Stats(side).Pass(completed: round < 3);
            }
        }
        match.Stats.Stats(TeamSide.Home).Posession(5);
        match.Stats.Stats(TeamSide.Away).Posession(5);
    }

    void CreateHint()
    {
        if (practice == null)
        {
            return;
        }
        Hint = match.pratciseBubbleTemplate.Create<PratciseBubble>();
        // In speech bubbles, y points upwards.
        var focus = match.pratciseBubbleFocus.Position * new Vector2(1, -1);
        if (IsShootout)
        {
            focus.X += ShootoutHintOffset;
        }
        Hint.Setup(
            GetHintText(practice.DescriptionLong),
            focus,
            autoTurn: false,
            PratciseBubbleDirection.CenterTop,
            centerText: false
        );
        Hint.Hide();
    }

    /// <summary>
    /// Returns the hint's text with the names of the keys. Also adds a prompt to tap, since the hint replaces the usual one.
    /// </summary>
    string GetHintText(string description)
    {
        if (IsShootout)
        {
            // The prompt to tap is left out, since a taller bubble would hide the ball.
            return HintKeys.AddKeyNames(description, LevelButtons.Shoot | LevelButtons.Dive | LevelButtons.NoStick);
        }
        var buttons = LevelButtons.Pass | LevelButtons.Shoot | LevelButtons.Special;
        return HintKeys.AddTapPrompt(HintKeys.AddKeyNames(description, buttons));
    }
}
