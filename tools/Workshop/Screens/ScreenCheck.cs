using System.Text.RegularExpressions;
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Finds errors on the screen that is visible now.</summary>
public static partial class ScreenCheck
{
    const int ProbeSize = 16;

    static readonly HashSet<string> knownPictures = [];

    /// <param name="atRest">
    /// Whether all movement has ended. Only then is it an error if the edge of the window cuts a text.
    /// </param>
    public static string[] Faults(bool atRest = true)
    {
        var survey = Survey.Take();
        var faults = survey
            .Texts.Select(text => FaultOfText(text, atRest))
            .Concat(survey.Pictures.Select(FaultOfPicture))
            .Concat(survey.Elements.OfType<Pressable>().Select(FaultOfButton));
        return [.. faults.OfType<string>().Distinct()];
    }

    static string? FaultOfText(Survey.Item text, bool atRest)
    {
        if (
            text.Content.Contains(Loc.NotTranslated, StringComparison.Ordinal)
            || (KeyOrPlaceholder().IsMatch(text.Content) && !IsLadderName(text.Content))
        )
        {
            return $"untranslated text \"{text.Content}\"";
        }
        if (!text.Fits)
        {
            return $"no room for \"{text.Content}\"";
        }
        return atRest && IsCutByWindow(text) ? $"the window's edge cuts \"{text.Content}\"" : null;
    }

    /// <summary>Whether a text is a nickname from the ladder: some nicknames look like text keys.</summary>
    static bool IsLadderName(string text) => Database.LadderNames.Names?.Contains(text) == true;

    /// <summary>
    /// Whether the edge of the window cuts a text. A text wholly outside doesn't count, since it waits there to slide
    /// in.
    /// </summary>
    static bool IsCutByWindow(Survey.Item text)
    {
        const float Tolerance = 3;
        var seen = text.Pixels.Cut(new(0, 0, Device.ScreenSize.X, Device.ScreenSize.Y));
        bool isPartlyOutside = Vector2.Distance(seen.Size, text.Pixels.Size) > Tolerance;
        bool isScreenText = Sight.ScrollerOf(text.Element) == null && Sight.IsUncovered(text.Element);
        return seen is { Width: > 0, Height: > 0 } && isPartlyOutside && isScreenText;
    }

    static string? FaultOfPicture(Survey.Item picture)
    {
        if (knownPictures.Contains(picture.Content))
        {
            return null;
        }
        try
        {
            Sprites.Bake(picture.Content, ProbeSize);
            knownPictures.Add(picture.Content);
            return null;
        }
        catch (Exception fault)
        {
            return $"no picture \"{picture.Content}\": {fault.Message}";
        }
    }

    static string? FaultOfButton(Pressable button)
    {
        if (button is not { Enabled: true, Locked: false, HasListener: false } || !Sight.IsUncovered(button))
        {
            return null;
        }
        string name = button is Foundation.Look.Button { Text: "" } plain
            ? plain.Icon
            : string.Join(' ', Sight.TextsIn(button));
        return $"nothing handles a press of the {button.GetType().Name} \"{name}\"";
    }

    [GeneratedRegex(@"^[a-z]+(_[a-z0-9]+)+$|\{\d\}|%[a-z]\b")]
    private static partial Regex KeyOrPlaceholder();
}
