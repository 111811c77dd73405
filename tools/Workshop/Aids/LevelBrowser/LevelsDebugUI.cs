/*
 * Connects the stops of the level browser's map to the daily challenges in the database by their
 * ids. SetupMode selects a starting stop and leaves the screen hidden until Show, FillPanel
 * describes the selected level, and Play starts its match.
 */
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// The level browser: a map of all daily challenges. Each can be played without paying, and the results aren't saved.
/// </summary>
sealed class LevelsDebugUI : MapScreen
{
    public required LevelsDebugInfo levelInfo;

    public override void SetupMode()
    {
        base.SetupMode();
        // Prefers the level of the current game, then the first stop. On an empty map, nothing is
        // focused.
        if ((Map.GetNodeById(GameInfo.Instance.PratciseId) ?? Map.Stops.ElementAtOrDefault(0)) is { } node)
        {
            Map.CentreOn(node);
            FocusOn(node);
        }
        Hide();
    }

    public override void Show()
    {
        ClearSelectedLevel();
        base.Show();
    }

    protected override bool FillPanel(MapStop stop)
    {
        if (Database.DailyChallenges.GetLevelDataById(stop.Id) is not { } level)
        {
            return false;
        }
        levelInfo.Setup(level);
        return true;
    }

    protected override void Play(MapStop stop)
    {
        // Both lookups come before GameInfo is changed, so a level that can't be played leaves the
        // current game's data as it was.
        if (
            Database.DailyChallenges.GetLevelDataById(stop.Id) is { Type: not 0 } level
            && Database.Pratcises.GetPratciseById(level.PratciseId) != null
        )
        {
            GameInfo.Instance.ResetGame();
            GameInfo.Instance.SetLevelsDebugGame(level.Id);
            Menu.PlayPratciseClicked(isPratciseMatch: false);
        }
    }
}
