using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Opens the screens of the season, the tournament and the cups as a player does: by pressing buttons.
/// </summary>
public static class CompetitionWays
{
    /// <summary>Opens a mode from the home screen, through the list of modes and the mode's tile.</summary>
    public static void OpenTile(this GameDriver game, GameModeType mode)
    {
        game.Press("label_career");
        game.Await(() => game.Menu.gamemodesWindow is { BlockInput: false });
        game.Press(World.FindAll<CareerMode>().Single(one => one.type == mode).tile);
        game.AwaitMenu();
    }

    /// <summary>
    /// Selects a stop on the mode's map, which opens its panel. Does nothing if the stop is already selected.
    /// </summary>
    public static void SelectStop(this GameDriver game, GameModeType mode, int levelId)
    {
        game.AwaitMenu();
        if (game.StopOf(mode, levelId) is { Selected: false } stop)
        {
            game.Press(stop);
        }
    }

    public static MapStop StopOf(this GameDriver game, GameModeType mode, int levelId) =>
        game.Menu.GetModeByType<MapScreen>(mode)?.Parts.Map.GetNodeById(levelId)
        ?? throw new DriverException($"The map of {mode} has no stop {levelId}.");
}
