using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Opens a cup's map right after a won level or match, to watch the map's animations.</summary>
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
        Win(GameModeType.Euro, played: 3, match => GameInfo.Instance.SetEuroGame(match, round: 0, stage: 3));

    [DevelopmentScene("copa round opens")]
    static void CopaRound(Scene scene) =>
        Win(GameModeType.Copa, played: 1, match => GameInfo.Instance.SetCopaGame(match, round: 2, stage: 0));

    [DevelopmentScene("champions leg opens")]
    static void ChampionsLeg(Scene scene) =>
        Win(GameModeType.LOC, played: 1, match => GameInfo.Instance.SetLoCGame(match, 1));

    static void Win(GameModeType mode, int played, Action<int> play) =>
        MenuAfter.Open(() =>
        {
            int team = SavedCompetitions.LongestNamedTeam(mode);
            var cup = SavedCompetitions.Cup(mode, team, [3, 3, 3, 3, 3, 3, 3, 3], matchesWon: played);
            int match = cup.Save!.GetMatch(played)!.LevelId;
            play(match);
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
