using System.Text.RegularExpressions;
using Engine.Drawing;
using Engine.Interface;
using Engine.Sound;
using Strikora.Foundation.Look;

namespace Strikora.Tests;

/// <summary>Describes what shows on the screen, and which sounds have been played since this recording began.</summary>
sealed partial class Recording : IDisposable
{
    /// <summary>
    /// Size in pixels of the grid to which positions are rounded, so that tiny movements make no difference.
    /// </summary>
    const int GridPixels = 8;

    readonly List<string> heardSounds = [];
    readonly SortedSet<string> seenContent = new(StringComparer.Ordinal);

    public Recording() => Mixer.Started += NoteSound;

    public void Dispose() => Mixer.Started -= NoteSound;

    public IEnumerable<string> HeardSounds => heardSounds;

    /// <summary>
    /// Notes a sound without the number at the end of its name, since the game chooses among several variants at random.
    /// </summary>
    void NoteSound(SoundClip clip) => heardSounds.Add("heard " + VariantNumber().Replace(clip.Name, ""));

    public IEnumerable<string> DescribeScreen()
    {
        var survey = ScreenSnapshot.Take();
        var windows = Stage.Main.Canvases.Where(canvas => canvas.Visible && canvas.Modal);
        // During play the order of the sounds depends on every kick, so they are sorted and each is listed once.
        var sounds =
            GameBase.Current == null
                ? heardSounds
                : heardSounds.Distinct().Order(StringComparer.Ordinal).AsEnumerable();
        return windows
            .Select(window => $"window in front {window.Order}")
            .Concat(survey.Texts.Select(text => $"text {ToOneLine(text)} {DescribePosition(text)}"))
            .Concat(survey.Pictures.Select(picture => $"picture {picture.Content} {DescribePosition(picture)}"))
            .Concat(survey.Elements.OfType<Image>().Where(IsPainted).Select(DescribePainting))
            .Concat(DescribeFiguresAtKickOff())
            .Concat(DescribeFiguresAndParticles())
            .Concat(sounds);
    }

    static IEnumerable<string> DescribeFiguresAndParticles()
    {
        var figures = Renderer
            .All.OfType<FootballerRenderer>()
            .Where(one => one.Material?.MainTexture != null)
            .Select(one =>
                $"in {one.Material!.MainTexture!.Name} as {one.SkinTexture?.Name}, hair {one.Appearance.HairStyle}"
            );
        // Particle systems are listed whether they emit or not, since they emit at random moments.
        var particles = Renderer
            .All.OfType<ParticleSystem>()
            .Select(one =>
                $"{one.Object.Name} in {Hex(one.ColourOf(new() { Colour = one.StartColour, LifetimeSeconds = 1 }))}"
                + $" on side {MathF.Sign(one.Transform.Position.X)}"
            )
            .Where(text => !text.Contains("#ffffff", StringComparison.Ordinal));
        return figures.Concat(particles).Distinct().Order(StringComparer.Ordinal);
    }

    static string Hex(Colour colour) => $"#{colour.R:x2}{colour.G:x2}{colour.B:x2}";

    static IEnumerable<string> DescribeFiguresAtKickOff()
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

    /// <summary>
    /// Describes the badges that name keys or gamepad buttons, first with the keyboard in use, then with a gamepad.
    /// </summary>
    public static IEnumerable<string> DescribeKeyHints(GameDriver game)
    {
        // These two keys have no function in the game. Pressing one only tells the game which device is in use.
        foreach (var key in (Key[])[Key.F5, Key.PadRightStickPress])
        {
            game.PressKey(key);
            foreach (var hint in ScreenSnapshot.Take().Texts.Where(text => text.Element is KeyHint))
            {
                yield return $"hint {hint.Content} {DescribePosition(hint)}";
            }
        }
    }

    /// <summary>Remembers the texts and pictures that show now, for <see cref="DescribePlay"/>.</summary>
    public void RememberScreen()
    {
        var survey = ScreenSnapshot.Take();
        seenContent.UnionWith(survey.Texts.Select(text => "text " + Digits().Replace(ToOneLine(text), "#")));
        seenContent.UnionWith(survey.Pictures.Select(picture => $"picture {picture.Content}"));
    }

    /// <summary>Lists all remembered texts and pictures, and how often each sound was played.</summary>
    public IEnumerable<string> DescribePlay() =>
        seenContent.Concat(
            heardSounds
                .CountBy(sound => sound)
                .OrderBy(one => one.Key, StringComparer.Ordinal)
                .Select(one => $"{one.Key} {one.Value} times")
        );

    static string ToOneLine(ScreenSnapshot.Item text) => text.Content.Replace("\n", " / ", StringComparison.Ordinal);

    static string DescribePosition(ScreenSnapshot.Item item)
    {
        // Processors round the last digit differently. Without this small shift, a position halfway between two grid lines
        // would be recorded differently on another computer.
        var middle = item.PixelRect.Centre / GridPixels + new Vector2(.001f);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"@ {middle.X:F0} {middle.Y:F0}{DescribeOpacity(item.Element)}"
        );
    }

    static string DescribeOpacity(Element element) =>
        element.Opacity < .995f ? string.Create(CultureInfo.InvariantCulture, $" at {100 * element.Opacity:F0}%") : "";

    /// <summary>Whether the image shows a texture that the game has painted, such as a kit.</summary>
    static bool IsPainted(Image image) => image is { Sprite.Texture.Name: not "", Colour.A: > 0 };

    static string DescribePainting(Image image) => $"painted {image.Sprite!.Texture!.Name}{DescribeOpacity(image)}";

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex VariantNumber();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
