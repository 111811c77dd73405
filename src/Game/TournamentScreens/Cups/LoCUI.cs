using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The map of the league of champions: a star dial, three ties of two legs, and the final.</summary>
public sealed class LoCUI : CupUI
{
    public const int FinalLegIndex = 6;

    protected override GameType GameType => GameType.LoC;
    protected override ConfirmWindowContext RestartQuestion => ConfirmWindowContext.LoCTeam;
    protected override int MaxStarsAchievementId => Core.AchievementChampionsMaxStarsId;
    protected override string ChooseTeamTextKey => "season_choose";

    /// <summary>Name of the round to which a leg belongs. Both legs of a tie have the same title.</summary>
    public static string LoCMatchTitle(int leg) => StageNames.Of(leg / 2);

    public static bool IsHomeLeg(int leg) => leg % 2 == 0;

    protected override bool PlaysAtHome(int matchNum) => IsHomeLeg(matchNum);

    protected override CupDefinition? FindLevel(int id) => Database.LoC.GetLevelDataById(id);

    protected override void FillGameInfo(GameInfo info, int levelId, int? matchNum) =>
        info.SetLoCGame(levelId, matchNum ?? 0);

    /// <summary>
    /// Sets up the matches only for a club that has already qualified. For other clubs, that happens when they pass the
    /// gate.
    /// </summary>
    protected override void SetUpMatches(int teamId, bool isReset)
    {
        if (isReset)
        {
            Progress.ProceedToNextStage(teamId);
            Progress.PromoteToTournament(seen: true);
        }
    }

    protected override void DescribeMatch(CupMatchNode node, CupMatchProgressNode match, CupDefinition level)
    {
        bool canPlay = Progress.CanPlay(match);
        var mine = match.Open ? MyTeam : null;
        var opponent = match.Open ? match.Opponent() : null;
        bool atHome = IsHomeLeg(node.Num);
        var home = atHome ? mine : opponent;
        var away = atHome ? opponent : mine;
        levelInfo.ShowMatch(node.Title(), canPlay);
        if (canPlay && Database.Pratcises.GetPratciseMatchById(level.MatchId) is { } situation)
        {
            levelInfo.match.Show(home, away, situation.StartTime, situation.HomeScore, situation.AwayScore);
        }
        else
        {
            levelInfo.match.ShowVersus(home, away, isFaint: true);
        }
    }

    /// <summary>Moves the map to the dial before the stars are counted there.</summary>
    protected override IEnumerator<Wait> CountUpStars(MapStop playedLevel, bool qualifies)
    {
        Map.ScrollSlowlyToCentre(qualificationGate);
        yield return Wait.While(() => Map.IsScrolling && !IsHidden);
        yield return Wait.For(Run(qualificationGate.SliderAnimation()));
        if (!qualifies)
        {
            yield return Wait.For(Run(MoveMapTo(playedLevel)));
        }
    }
}
