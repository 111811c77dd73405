using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>A cup's map on the way back from a level or a match, for watching its show.</summary>
static class CupResultScenes
{
    [DevelopmentScene("copa stars")]
    static void CopaStars(Scene scene) => Return(GameModeType.Copa, before: [3, 3]);

    [DevelopmentScene("euro qualified")]
    static void EuroQualified(Scene scene) => Return(GameModeType.Euro, before: [2, 2, 2, 2, 2, 2, 2]);

    [DevelopmentScene("champions qualified")]
    static void ChampionsQualified(Scene scene) => Return(GameModeType.LOC, before: [3, 3, 2, 2, 2]);

    [DevelopmentScene("euro quarter-final opens")]
    static void EuroQuarterFinal(Scene scene) =>
        MenuAfter.Open(() =>
        {
            const int RoundOf16 = 3;
            int team = SavedCompetitions.LongestNamedTeam(GameModeType.Euro);
            var cup = SavedCompetitions.Cup(GameModeType.Euro, team, [3, 3, 3, 3, 3, 3, 3, 3], matchesWon: RoundOf16);
            int match = cup.Save!.GetMatch(RoundOf16)!.LevelId;
            GameInfo.Instance.SetEuroGame(match, round: 0, stage: RoundOf16);
            cup.RecordMatch(match, myScore: 2, theirScore: 0, wonShootout: null, team);
        });

    static void Return(GameModeType mode, int[] before) =>
        MenuAfter.Open(() =>
        {
            int team = SavedCompetitions.LongestNamedTeam(mode);
            var cup = SavedCompetitions.Cup(mode, team, before);
            SavedCompetitions.WinLevel(cup, team, cup.Save!.Items.First(item => item.IsWaiting).LevelId, stars: 3);
        });
}
