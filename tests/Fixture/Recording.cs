using System.Text.RegularExpressions;
using Engine.Drawing;
using Engine.Interface;
using Engine.Sound;
using Strikora.Foundation.Look;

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

    public IEnumerable<string> Heard => heard;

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
            .Concat(survey.Elements.OfType<Image>().Where(IsPainted).Select(DescribePainting))
            .Concat(FiguresAtKickOff())
            .Concat(ThingsInTheWorld())
            .Concat(sounds);
    }

    /// <summary>What the cameras see: whom, in which clothes, and the colours of what may fly through the air.</summary>
    static IEnumerable<string> ThingsInTheWorld()
    {
        var figures = Renderer
            .All.OfType<FootballerRenderer>()
            .Where(one => one.Material?.MainTexture != null)
            .Select(one => $"in {one.Material!.MainTexture!.Name} as {one.Skin?.Name}, hair {one.Looks.HairStyle}");
        // When they play is left to chance.
        var particles = Renderer
            .All.OfType<ParticleSystem>()
            .Select(one =>
                $"{one.Object.Name} in {Hex(one.ColourOf(new() { Colour = one.StartColour, Life = 1 }))}"
                + $" on side {MathF.Sign(one.Transform.Position.X)}"
            )
            .Where(text => !text.Contains("#ffffff", StringComparison.Ordinal));
        return figures.Concat(particles).Distinct().Order(StringComparer.Ordinal);
    }

    static string Hex(Colour colour) => $"#{colour.R:x2}{colour.G:x2}{colour.B:x2}";

    /// <summary>Where everybody stands before he may run.</summary>
    static IEnumerable<string> FiguresAtKickOff()
    {
        if (Game.Instance is not { tapToPlayUi.Shown: true } match)
        {
            yield break;
        }
        foreach (var player in match.teamA.Players.Concat(match.teamB.Players).OfType<SoccerPlayer>())
        {
            var place = player.Position;
            yield return string.Create(
                CultureInfo.InvariantCulture,
                $"{player.ParentTeam.TeamSide} figure at {place.X:F0} {place.Z:F0}"
            );
        }
    }

    /// <summary>The badges that name keys or gamepad buttons, as they show once such a device is used.</summary>
    public static IEnumerable<string> DescribeHints(GameDriver game)
    {
        // These two mean nothing to the game.
        foreach (var key in (Key[])[Key.F5, Key.PadStickRight])
        {
            game.Strike(key);
            foreach (var hint in Survey.Take().Texts.Where(text => text.Element is KeyHint))
            {
                yield return $"hint {hint.Content} {Place(hint)}";
            }
        }
    }

    /// <summary>Remembers the texts and pictures that show now.</summary>
    public void Look()
    {
        var survey = Survey.Take();
        seen.UnionWith(survey.Texts.Select(text => "text " + Digits().Replace(OneLine(text), "#")));
        seen.UnionWith(survey.Pictures.Select(picture => $"picture {picture.Content}"));
    }

    /// <summary>All that was looked at, and how often each sound was heard.</summary>
    public IEnumerable<string> DescribePlay() =>
        seen.Concat(
            heard
                .CountBy(sound => sound)
                .OrderBy(one => one.Key, StringComparer.Ordinal)
                .Select(one => $"{one.Key} {one.Value} times")
        );

    static string OneLine(Survey.Item text) => text.Content.Replace("\n", " / ", StringComparison.Ordinal);

    static string Place(Survey.Item item)
    {
        var middle = item.Pixels.Middle / Grid;
        return string.Create(CultureInfo.InvariantCulture, $"@ {middle.X:F0} {middle.Y:F0}{Strength(item.Element)}");
    }

    /// <summary>Nothing is said of what shows in full.</summary>
    static string Strength(Element element) =>
        element.Opacity < .995f ? string.Create(CultureInfo.InvariantCulture, $" at {100 * element.Opacity:F0}%") : "";

    /// <summary>It shows a texture that the game has painted, such as a kit.</summary>
    static bool IsPainted(Image image) => image is { Sprite.Texture.Name: not "", Colour.A: > 0 };

    static string DescribePainting(Image image) => $"painted {image.Sprite!.Texture!.Name}{Strength(image)}";

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex TakeNumber();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
