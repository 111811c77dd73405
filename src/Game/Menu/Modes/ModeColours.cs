using Strikora.Foundation.Look;

namespace Strikora.Menu;

public static class ModeColours
{
    public static Colour Of(GameModeType mode) =>
        mode switch
        {
            GameModeType.DailyChallenges => Colours.DailyChallenge,
            GameModeType.Copa => Colours.Copa,
            GameModeType.LOC => Colours.LeagueOfChampions,
            GameModeType.Euro => Colours.Euro,
            GameModeType.Season => Colours.Season,
            GameModeType.Tournament => Colours.Tournament,
            GameModeType.QuickMatch => Colours.QuickMatch,
            _ => Colours.Career,
        };
}
