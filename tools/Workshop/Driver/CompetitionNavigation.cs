using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Opens the screens of the season, the tournament and the cups as a player does: by pressing buttons.</summary>
public static class CompetitionNavigation
{
    /// <summary>Opens a game mode from the home screen, through the mode's tile in the list of modes.</summary>
    public static void OpenMode(this GameDriver game, GameModeType mode)
    {
        game.Press("label_career");
        game.WaitUntil(() => game.Menu.gamemodesWindow is { BlockInput: false });
        game.Press(World.FindAll<CareerMode>().Single(one => one.type == mode).tile);
        game.WaitForMenu();
    }

    /// <summary>
    /// Selects a stop on the mode's map, and so opens the stop's panel. Does nothing if the stop is already selected.
    /// </summary>
    public static void SelectStop(this GameDriver game, GameModeType mode, int levelId)
    {
        game.WaitForMenu();
        if (game.FindStop(mode, levelId) is { Selected: false } stop)
        {
            game.Press(stop);
        }
    }

    public static MapStop FindStop(this GameDriver game, GameModeType mode, int levelId) =>
        game.Menu.GetModeByType<MapScreen>(mode)?.Parts.Map.GetNodeById(levelId)
        ?? throw new DriverException($"The map of {mode} has no stop {levelId}.");
}
