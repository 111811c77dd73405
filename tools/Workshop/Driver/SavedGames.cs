using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Writes the saves of a player who has come some way. To be called before the menu opens.</summary>
public static partial class SavedGames
{
    /// <summary>A club is chosen and all is won that leads to a stop of the career, which is open.</summary>
    public static void WinCareerUpTo(int stop, int team = 17)
    {
        var career = new CareerProgress();
        career.AddMissingStops();
        career.UpdateVersion();
        WinBefore(stop);
        if (career.GetProgressById(stop, out var last) && !last.Open)
        {
            // What the player's level opens has nothing before it.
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
                    career.Win(previous);
                }
            }
        }
    }

    /// <summary>Every stop of the career is won and its unlocking has been seen, so that all modes are open.</summary>
    public static void FinishCareer(int team = 17)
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
        Preferences.SetInt(MainMenuButtonsWindow.UnlockKey, MainMenuButtonsWindow.Unlocked);
        Preferences.Save();
    }
}
