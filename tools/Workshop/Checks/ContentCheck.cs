using System.Text.Json;

namespace Strikora.Workshop.Checks;

/// <summary>
/// Finds errors in the game's data: references to ids, pictures, texts and matches that don't exist, and broken rules on
/// which the code relies. Every error names the faulty entry.
/// </summary>
public sealed partial class ContentCheck
{
    readonly GameContent content;
    readonly DatabaseContents data;
    readonly TeamDefinition[] teams;
    readonly List<string> errors = [];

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
        check.CheckTeams();
        check.CheckShirts();
        check.CheckSquads();
        check.CheckCupGroups();
        check.CheckFaces();
        check.CheckTrophies();
        check.CheckPractices();
        check.CheckMatches();
        check.CheckCareer();
        check.CheckCareerMap();
        check.CheckDailyChallenges();
        check.CheckCups();
        check.CheckAchievements();
        check.CheckQuests();
        check.CheckShop();
        check.CheckPlayerLevels();
        check.CheckFormations();
        check.CheckSounds();
        check.CheckTexts();
        return check.errors;
    }

    void Require(bool holds, string where, string problem)
    {
        if (!holds)
        {
            errors.Add($"{where}: {problem}");
        }
    }

    void RequireUnique<T>(string where, IEnumerable<T> values)
    {
        foreach (var duplicates in values.GroupBy(v => v))
        {
            Require(duplicates.Count() == 1, where, $"{duplicates.Key} twice");
        }
    }

    void CheckIds(string file, IEnumerable<int> ids)
    {
        RequireUnique(file, ids);
        Require(ids.All(id => id > 0), file, "an id isn't positive");
    }

    void CheckText(string where, string key)
    {
        foreach (var (language, texts) in content.Texts)
        {
            Require(texts.GetValueOrDefault(key, "") != "", where, $"text {key} missing in {language}");
        }
    }

    /// <summary>
    /// Checks that an icon, a photograph or a picture painted from the teams' data exists. For any other picture, only
    /// checks that there is a key.
    /// </summary>
    void CheckPicture(string where, string? key)
    {
        string family = key?[..(key.IndexOf('/') + 1)] ?? "";
        bool there =
            family == "Icons/"
                ? File.Exists(Path.Combine(Device.ContentFolder, "icons", key![family.Length..] + ".svg"))
            : family == "Practices/" ? Photographs.Exists(key!)
            : !Pictures.KeyPrefixes.Contains(family) ? !string.IsNullOrEmpty(key)
            : content.Painter.Has(key!);
        Require(there, where, $"no picture \"{key}\"");
    }

    void CheckStadium(string where, int id) =>
        Require(data.Stadiums!.GetLevelDataById(id) != null, where, $"no stadium {id}");

    TeamDefinition? FindTeam(int id) => data.Teams!.GetTeamById(id);

    PratciseDefinition? FindPractice(int id) => data.Pratcises!.GetPratciseById(id);

    PratciseMatchDefinition? FindMatch(int id) => data.Pratcises!.GetPratciseMatchById(id);
}
