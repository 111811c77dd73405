using Engine.Interface;
using Engine.Sound;

namespace Strikora.Workshop;

/// <summary>
/// A snapshot of everything that pressing a button can change: texts and pictures, sounds, saves and the settings of the
/// next match.
/// </summary>
public sealed class GameSnapshot
{
    /// <summary>
    /// Number of changed texts and pictures up to which all are listed. More changes mean that another screen has
    /// opened.
    /// </summary>
    const int MaxListedChanges = 8;

    /// <summary>
    /// Number of texts that are listed to identify another screen. A longer list would change more often, and with it the
    /// recorded results of all buttons that lead there.
    /// </summary>
    const int TextsToIdentifyScreen = 3;

    readonly Dictionary<string, int> shown;
    readonly SortedDictionary<string, string> stateByName = new(StringComparer.Ordinal);
    readonly SavedValues saves = SavedValues.Read();

    public GameSnapshot()
    {
        var survey = ScreenSnapshot.Take();
        shown = survey
            .Texts.Select(text => text.Content.ReplaceLineEndings(" / "))
            .Concat(survey.Pictures.Select(picture => $"<{picture.Content}>"))
            .CountBy(content => content)
            .ToDictionary();

        var windows = Stage.Main.Canvases.Where(canvas => canvas.Visible && canvas.Modal);
        var loops = World.FindAll<AudioSource>().Where(source => source is { IsPlaying: true, Loops: true });
        stateByName["scene"] = Scenes.Active.Name;
        stateByName["windows in front"] = string.Join(' ', windows.Select(canvas => canvas.Order));
        stateByName["focus"] = Stage.Main.Focus.Current is { } button
            ? string.Join(' ', VisibleScreen.TextsIn(button))
            : "none";
        stateByName["plays"] = string.Join(", ", loops.Select(Describe));
        foreach (var setting in typeof(GameInfo).GetProperties().Where(one => one.DeclaringType == typeof(GameInfo)))
        {
            if (setting.Name != nameof(GameInfo.Instance))
            {
                stateByName[$"game {setting.Name}"] = $"{setting.GetValue(GameInfo.Instance)}";
            }
        }
    }

    public IEnumerable<string> ListChangesTo(GameSnapshot later) =>
        [
            .. Summarise("- ", FindMoreFrequent(shown, later.shown)),
            .. Summarise("+ ", FindMoreFrequent(later.shown, shown)),
            .. later.stateByName.Except(stateByName).Select(fact => $"{fact.Key}: {fact.Value}"),
            .. saves.ListChangesTo(later.saves).Select(file => $"saved {file.File}: {string.Join(" | ", file.Values)}"),
        ];

    static string Describe(AudioSource source) =>
        string.Create(CultureInfo.InvariantCulture, $"{source.Clip?.Name} at {source.Volume:F1}");

    static IEnumerable<string> FindMoreFrequent(Dictionary<string, int> counts, Dictionary<string, int> otherCounts) =>
        counts.Where(one => one.Value > otherCounts.GetValueOrDefault(one.Key)).Select(one => one.Key);

    static IEnumerable<string> Summarise(string title, IEnumerable<string> changes)
    {
        string[] all = [.. changes];
        return all.Length switch
        {
            0 => [],
            > MaxListedChanges => [$"{title}{string.Join(" | ", all.Take(TextsToIdentifyScreen))} and more"],
            _ => [title + string.Join(" | ", all)],
        };
    }
}
