/*
 * Writes a saved competition that stands just before a chosen moment, records one more win in it
 * and opens the menu. Each scene only chooses the cup and its progress; OpenAfterLevel then adds a
 * won level, and OpenAfterMatch a won match. The preparation is passed to PreparedScene.OpenMenu
 * as a callback.
 */
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Opens a cup's map right after a won level or match, to watch the map's animations.</summary>
static class CupResultScenes
{
    [DevelopmentScene("copa stars")]
    static void OpenCopaAfterLevel(Scene scene) => OpenAfterLevel(GameModeType.Copa, starsBefore: [3, 3]);

    [DevelopmentScene("euro qualified")]
    static void OpenEuroAfterQualification(Scene scene) =>
        OpenAfterLevel(GameModeType.Euro, starsBefore: [2, 2, 2, 2, 2, 2, 2]);

    [DevelopmentScene("champions qualified")]
    static void OpenChampionsAfterQualification(Scene scene) =>
        OpenAfterLevel(GameModeType.LOC, starsBefore: [3, 3, 2, 2, 2]);

    [DevelopmentScene("euro quarter-final opens")]
    static void OpenEuroQuarterFinal(Scene scene) =>
        OpenAfterMatch(
            GameModeType.Euro,
            matchesPlayed: 3,
            match => GameInfo.Instance.SetEuroGame(match, round: 0, stage: 3)
        );

    [DevelopmentScene("copa round opens")]
    static void OpenNextCopaRound(Scene scene) =>
        OpenAfterMatch(
            GameModeType.Copa,
            matchesPlayed: 1,
            match => GameInfo.Instance.SetCopaGame(match, round: 2, stage: 0)
        );

    [DevelopmentScene("champions leg opens")]
    static void OpenNextChampionsLeg(Scene scene) =>
        OpenAfterMatch(GameModeType.LOC, matchesPlayed: 1, match => GameInfo.Instance.SetLoCGame(match, 1));

    static void OpenAfterMatch(GameModeType mode, int matchesPlayed, Action<int> selectMatch) =>
        PreparedScene.OpenMenu(() =>
        {
            int team = SavedCompetitions.FindTeamWithLongestName(mode);
            // The cup has to be written first, because the identifier of the match is read from
            // its save. The same number serves as the count of matches won and as the index of the
            // match to record.
            var cup = SavedCompetitions.WriteCup(mode, team, [3, 3, 3, 3, 3, 3, 3, 3], matchesWon: matchesPlayed);
            int match = cup.Save!.GetMatch(matchesPlayed)!.LevelId;
            // The match is selected in GameInfo with its round or stage before its result is
            // recorded.
            selectMatch(match);
            cup.RecordMatch(match, myScore: 2, theirScore: 0, wonShootout: null, team);
        });

    static void OpenAfterLevel(GameModeType mode, int[] starsBefore) =>
        PreparedScene.OpenMenu(() =>
        {
            int team = SavedCompetitions.FindTeamWithLongestName(mode);
            var cup = SavedCompetitions.WriteCup(mode, team, starsBefore);
            // The win goes to the first pending level. First throws if there is none, so
            // starsBefore has to leave a level open.
            SavedCompetitions.WriteLevelWin(cup, team, cup.Save!.Items.First(item => item.IsPending).LevelId, stars: 3);
        });
}
