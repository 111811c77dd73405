namespace Strikora.TournamentScreens;

/// <summary>The Copa's map: five group matches, quarter-final, semi-final and final.</summary>
public sealed class CopaUI : NationsCupUI
{
    const int NumGroupMatches = 5;
    const int FinalMatchIndex = 7;

    protected override GameType GameType => GameType.Copa;
    protected override ConfirmWindowContext RestartQuestion => ConfirmWindowContext.CopaTeam;
    protected override int MaxStarsAchievementId => Core.AchievementCopaMaxStarsId;

    public static string CopaMatchTitle(int num) => MatchTitle(num, NumGroupMatches, FinalMatchIndex);

    protected override CupDefinition? FindLevel(int id) => Database.Copa.GetLevelDataById(id);

    protected override void FillGameInfo(GameInfo info, int levelId, int? matchNum) =>
        info.SetCopaGame(
            levelId,
            round: matchNum < NumGroupMatches ? matchNum.Value + 1 : 0,
            stage: matchNum >= NumGroupMatches ? matchNum.Value : 0
        );
}
