using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Strikora.Menu;

namespace Strikora.Tests.Menu;

public sealed class UpdateTests : IDisposable
{
    const string Password = "The-password-of-this-computer-32";
    const string Salt = "and-the-salt-of-this-installation-36";

    /// <summary>Holds 1500 coins and 10 points of energy, encrypted with the password and the identifier.</summary>
    const string Wallet =
        "56534b4350010000001900000000208d4ed5bfde0801000000"
        + "5e304f0e2446dd851ab0dd2f98ee23b8c95ecc3b3a3fc31ae9973f0c808552afee4a71b103f23932fac1ee8a85e858e8";

    readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Players already have files with these names, keys and formats. If one of them changes, the game still has to read
    /// the old one.
    /// </summary>
    [Fact]
    [SuppressMessage("Security", "CA5351", Justification = "Players' files contain check sums of this kind.")]
    public void An_update_keeps_coins_energy_experience_teams_and_settings()
    {
        SavedGames.WriteAllModesInProgress();
        var preferences = new Dictionary<string, object>
        {
            ["app_language"] = "de",
            ["app_sounds"] = 0,
            ["musicVolume"] = 0,
            ["modesButtonUnlock"] = 2,
            ["unlockBasics"] = 0,
        };
        var checkedPreferences = new Dictionary<string, object>
        {
            ["energyTimer"] = "134247888000000000",
            ["xpCurrent"] = 9,
            ["xpClaimed"] = 9,
            ["careerVersion"] = 2,
            ["seasonVersion"] = 2,
            ["tournamentVersion"] = 2,
            ["selectedCareerTeamID"] = 17,
            ["selectedCopaTeamID"] = 1,
            ["selectedEuroTeamID"] = 41,
            ["selectedLoCTeamID"] = 11,
            ["selectedSeasonTeamID"] = 17,
            ["selectedTournamentTeamID"] = 41,
        };
        foreach (var (key, value) in checkedPreferences)
        {
            preferences[key] = value;
            preferences[key + "_integrity"] = Convert.ToHexStringLower(
                MD5.HashData(Encoding.UTF8.GetBytes($"{value}{Salt}{Salt}"))
            );
        }
        WriteFile("preferences.json", JsonSerializer.SerializeToUtf8Bytes(preferences));
        WriteFile("device", "0123456789abcdef0123456789abcdef"u8);
        WriteFile("key", Encoding.ASCII.GetBytes(Password + Salt));
        WriteFile("wallet.cpt", Convert.FromHexString(Wallet));

        Device.DataFolder = Device.DataFolder; // reads the identifier again

        game.Restart();

        var progress = game.Menu.Progress;
        GameModeType[] modes =
        [
            GameModeType.Career_Basics,
            GameModeType.Copa,
            GameModeType.Euro,
            GameModeType.LOC,
            GameModeType.Season,
            GameModeType.Tournament,
        ];
        Assert.Equal(
            (1500, 10, 9),
            (Currency.Instance.Coins, Energy.Instance.EnergyCount, Leveling.Instance!.ClaimedXp)
        );
        Assert.Equal([17, 1, 41, 11, 17, 41], modes.Select(progress.ChosenTeamIdOf));
        Assert.Equal(("de", false, false), (Loc.CurrentLanguageLabel, SoundSettings.Sounds, SoundSettings.Music));
        Assert.DoesNotContain(game.Menu.mainButtonsWindow.unlockableButtons, one => one.button.Locked);
    }

    static void WriteFile(string name, ReadOnlySpan<byte> content)
    {
        string file = Path.Combine(Device.DataFolder, name);
        File.WriteAllBytes(file, content);
        File.Delete(BackupCopy.PathOf(file));
    }
}
