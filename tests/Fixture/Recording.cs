using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Interface;
using Engine.Sound;

namespace Strikora.Tests;

/// <summary>Listens to the game from now on, and describes what a player sees and hears.</summary>
sealed partial class Recording : IDisposable
{
    /// <summary>Pixels. Whatever moves by less is not worth a word.</summary>
    const int Grid = 8;

    readonly List<string> heard = [];
    readonly SortedSet<string> seen = new(StringComparer.Ordinal);

    public Recording() => Mixer.Started += Hear;

    public void Dispose() => Mixer.Started -= Hear;

    /// <summary>Which of several takes is played is left to chance.</summary>
    void Hear(SoundClip clip) => heard.Add("heard " + TakeNumber().Replace(clip.Name, ""));

    /// <summary>The screen that shows now, and the sounds on the way to it.</summary>
    public IEnumerable<string> DescribeScreen()
    {
        var survey = Survey.Take();
        var windows = Stage.Main.Canvases.Where(canvas => canvas.Visible && canvas.Modal);
        // During play the sounds' order depends on every kick.
        var sounds = GameBase.Current == null ? heard : heard.Distinct().Order(StringComparer.Ordinal).AsEnumerable();
        return windows
            .Select(window => $"window in front {window.Order}")
            .Concat(survey.Texts.Select(text => $"text {OneLine(text)} {Place(text)}"))
            .Concat(survey.Pictures.Select(picture => $"picture {picture.Content} {Place(picture)}"))
            .Concat(sounds);
    }

    /// <summary>Remembers the texts and pictures that show now.</summary>
    public void Look()
    {
        var survey = Survey.Take();
        seen.UnionWith(survey.Texts.Select(text => "text " + Digits().Replace(OneLine(text), "#")));
        seen.UnionWith(survey.Pictures.Select(picture => $"picture {picture.Content}"));
    }

    /// <summary>All that was looked at or heard, whenever and how often it was.</summary>
    public IEnumerable<string> DescribePlay() => seen.Concat(heard.Distinct().Order(StringComparer.Ordinal));

    static string OneLine(Survey.Item text) => text.Content.Replace("\n", " / ", StringComparison.Ordinal);

    static string Place(Survey.Item item)
    {
        var middle = item.Pixels.Middle / Grid;
        return string.Create(CultureInfo.InvariantCulture, $"@ {middle.X:F0} {middle.Y:F0}");
    }

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex TakeNumber();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
