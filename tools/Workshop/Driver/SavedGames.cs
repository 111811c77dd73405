using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Writes saves of a player who has made some progress. To be called before the menu opens.</summary>
public static partial class SavedGames
{
    /// <summary>
    /// Writes a career in which a club is chosen, everything before this stop is won, and the stop itself is open.
    /// </summary>
    public static void WriteCareerUpTo(int stop, int team = 17)
    {
        var career = new CareerProgress();
        career.AddMissingNodes();
        career.UpdateVersion();
        WinBefore(stop);
        if (career.GetProgressById(stop, out var last) && !last.Open)
        {
            // A special stop opens with a trophy, not after other stops, so it is opened here.
            last.Open = true;
            career.SaveProgress();
        }
        GameData.SetInt(Core.CareerVersionKey, career.CurrentVersion);
        GameData.SetInt(Core.SelectedCareerTeamIDKey, team);
        GameData.ApplyChanges();

        void WinBefore(int id)
        {
            foreach (int previous in Database.Career.GetLevelDataById(id)!.PreviousNodes)
            {
                WinBefore(previous);
                if (Database.Trophies.GetTrophyByCareerId(previous, GameType.Pratcise) is { } trophy)
                {
                    career.ClaimTrophy(trophy);
                }
                else
                {
                    career.CompleteNode(previous);
                }
            }
        }
    }

    /// <summary>
    /// Writes a career in which every stop is won and already shown as unlocked, so that all modes are open.
    /// </summary>
    public static void WriteFinishedCareer(int team = 17)
    {
        var career = new CareerProgress();
        career.Create();
        foreach (var stop in Database.Career.AllLevels)
        {
            career.SetProgress(
                stop.Id,
                new()
                {
                    Open = true,
                    Completed = true,
                    Seen = true,
                }
            );
        }
        career.SaveProgress();
        foreach (var cup in (CupProgress[])[new CopaProgress(), new EuroProgress(), new LoCProgress()])
        {
            cup.Create();
            cup.SaveProgress();
        }
        GameData.SetInt(Core.CareerVersionKey, career.CurrentVersion);
        GameData.SetInt(Core.SelectedCareerTeamIDKey, team);
        GameData.ApplyChanges();
        Preferences.SetInt(ModesUI.UnlockBasicsKey, 0);
        Preferences.SetInt(MainMenuButtonsWindow.UnlockKey, MainMenuButtonsWindow.ButtonsUnlockedValue);
        Preferences.Save();
    }
}
