using System.Text.Json;

namespace Strikora.Workshop.Checks;

/// <summary>
/// Finds errors in the game's data: references to ids, pictures, texts and matches that don't exist, and broken rules
/// on which the code relies. Every error names its entry.
/// </summary>
public sealed partial class ContentCheck
{
    readonly GameContent content;
    readonly DatabaseContents data;
    readonly TeamDefinition[] teams;
    readonly List<string> faults = [];

    ContentCheck(GameContent content)
    {
        this.content = content;
        data = content.Data;
        teams = [.. content.Data.Teams!.AllTeams];
    }

    /// <summary>Returns all errors, or an empty list.</summary>
    public static IReadOnlyList<string> Run()
    {
        GameContent content;
        try
        {
            content = new();
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            return [e.Message];
        }
        var check = new ContentCheck(content);
        check.Teams();
        check.Shirts();
        check.Squads();
        check.Groups();
        check.Faces();
        check.Trophies();
        check.Practices();
        check.Matches();
        check.Career();
        check.Map();
        check.Challenges();
        check.Cups();
        check.Achievements();
        check.Quests();
        check.Shop();
        check.PlayerLevels();
        check.Formations();
        check.SoundFiles();
        check.Texts();
        return check.faults;
    }

    void Must(bool holds, string where, string what)
    {
        if (!holds)
        {
            faults.Add($"{where}: {what}");
        }
    }

    void Unique<T>(string where, IEnumerable<T> values)
    {
        foreach (var twins in values.GroupBy(v => v))
        {
            Must(twins.Count() == 1, where, $"{twins.Key} twice");
        }
    }

    void Ids(string file, IEnumerable<int> ids)
    {
        Unique(file, ids);
        Must(ids.All(id => id > 0), file, "an id isn't positive");
    }

    void Text(string where, string key)
    {
        foreach (var (language, texts) in content.Texts)
        {
            Must(texts.GetValueOrDefault(key, "") != "", where, $"text {key} missing in {language}");
        }
    }

    /// <summary>
    /// Checks that a picture exists, if it is painted from the teams' data, an icon or a photograph. Any other picture
    /// belongs to the screen that shows it, so only its key is required.
    /// </summary>
    void Picture(string where, string? key)
    {
        string family = key?[..(key.IndexOf('/') + 1)] ?? "";
        bool there =
            family == "Icons/"
                ? File.Exists(Path.Combine(Device.ContentFolder, "icons", key![family.Length..] + ".svg"))
            : family == "Practices/" ? Photographs.Exists(key!)
            : !Pictures.Families.Contains(family) ? !string.IsNullOrEmpty(key)
            : content.Studio.Has(key!);
        Must(there, where, $"no picture \"{key}\"");
    }

    void Stadium(string where, int id) => Must(data.Stadiums!.GetLevelDataById(id) != null, where, $"no stadium {id}");

    TeamDefinition? Team(int id) => data.Teams!.GetTeamById(id);

    PratciseDefinition? Practice(int id) => data.Pratcises!.GetPratciseById(id);

    PratciseMatchDefinition? Match(int id) => data.Pratcises!.GetPratciseMatchById(id);
}
