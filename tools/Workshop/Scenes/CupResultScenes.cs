using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>A cup's map on the way back from a level, for watching its show.</summary>
static class CupResultScenes
{
    [DevelopmentScene("copa stars")]
    static void CopaStars(Scene scene) => Return(GameModeType.Copa, before: [3, 3]);

    [DevelopmentScene("euro qualified")]
    static void EuroQualified(Scene scene) => Return(GameModeType.Euro, before: [2, 2, 2, 2, 2, 2, 2]);

    [DevelopmentScene("champions qualified")]
    static void ChampionsQualified(Scene scene) => Return(GameModeType.LOC, before: [3, 3, 2, 2, 2]);

    static void Return(GameModeType mode, int[] before) =>
        MenuAfter.Open(() =>
        {
            int team = SavedCompetitions.LongestNamedTeam(mode);
            var cup = SavedCompetitions.Cup(mode, team, before);
            SavedCompetitions.WinLevel(cup, team, cup.Save!.Items.First(item => item.IsWaiting).LevelId, stars: 3);
        });
}
