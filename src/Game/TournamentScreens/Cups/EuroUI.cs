namespace Strikora.TournamentScreens;

/// <summary>The Euro's map: three group matches, then four knock-out rounds from the round of 16 to the final.</summary>
public sealed class EuroUI : NationsCupUI
{
    public const int NumGroupMatches = 3;

    const int FinalMatchIndex = 6;

    protected override GameType GameType => GameType.Euro;
    protected override ConfirmWindowContext RestartQuestion => ConfirmWindowContext.EuroTeam;
    protected override int MaxStarsAchievementId => Core.AchievementEuroMaxStarsId;

    public static string EuroMatchTitle(int num) => MatchTitle(num, NumGroupMatches, FinalMatchIndex);

    protected override CupDefinition? FindLevel(int id) => Database.Euro.GetLevelDataById(id);

    protected override void SetUpMatches(int teamId, bool isReset)
    {
        Menu.AchievementTracker.AchievementStageReset(Core.AchievementEuroConsecutiveWinsId);
        base.SetUpMatches(teamId, isReset);
    }

    protected override void FillGameInfo(GameInfo info, int levelId, int? matchNum) =>
        info.SetEuroGame(
            levelId,
            round: matchNum < NumGroupMatches ? matchNum.Value + 1 : 0,
            stage: matchNum >= NumGroupMatches ? matchNum.Value : 0
        );
}
