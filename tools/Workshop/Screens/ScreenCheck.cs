using System.Text.RegularExpressions;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Finds errors on the screen that is visible now.</summary>
public static partial class ScreenCheck
{
    const int TestPictureSize = 16;

    static readonly HashSet<string> validPictures = [];

    /// <param name="hasSettled">Whether all movement has ended. Until then, the edge of the window may cut texts.</param>
    public static string[] FindErrors(bool hasSettled = true)
    {
        var survey = ScreenSnapshot.Take();
        var faults = survey
            .Texts.Select(text => FindTextError(text, hasSettled))
            .Concat(survey.Pictures.Select(FindPictureError))
            .Concat(survey.Elements.OfType<Pressable>().Select(FindButtonError));
        return [.. faults.OfType<string>().Distinct()];
    }

    static string? FindTextError(ScreenSnapshot.Item text, bool hasSettled)
    {
        if (
            text.Content.Contains(Loc.NotTranslated, StringComparison.OrdinalIgnoreCase)
            || (KeyOrPlaceholder().IsMatch(text.Content) && !IsNickname(text.Content))
        )
        {
            return $"untranslated text \"{text.Content}\"";
        }
        if (!text.TextFits)
        {
            return $"no room for \"{text.Content}\"";
        }
        return hasSettled && IsCutByWindow(text) ? $"the window's edge cuts \"{text.Content}\"" : null;
    }

    /// <summary>Whether a text is a nickname from the ladder: some nicknames look like text keys.</summary>
    static bool IsNickname(string text) => Database.LadderNames.Names?.Contains(text) == true;

    /// <summary>
    /// Whether the edge of the window cuts a text. A text wholly outside doesn't count, since it waits there to slide in,
    /// nor does one that scrolls or follows a player.
    /// </summary>
    static bool IsCutByWindow(ScreenSnapshot.Item text)
    {
        const float Tolerance = 3;
        var seen = text.PixelRect.Intersect(new(0, 0, Device.ScreenSize.X, Device.ScreenSize.Y));
        bool isPartlyOutside = Vector2.Distance(seen.Size, text.PixelRect.Size) > Tolerance;
        bool isPlayerName = GameBase.Current != null && text.Element.Canvas?.Order == CanvasOrder.PlayerMarkers;
        bool canMove = isPlayerName || VisibleScreen.FindScrollContainer(text.Element) != null;
        return seen is { Width: > 0, Height: > 0 } && isPartlyOutside && !canMove;
    }

    static string? FindPictureError(ScreenSnapshot.Item picture)
    {
        if (validPictures.Contains(picture.Content))
        {
            return null;
        }
        try
        {
            SpriteCache.Render(picture.Content, TestPictureSize);
            validPictures.Add(picture.Content);
            return null;
        }
        catch (Exception fault)
        {
            return $"no picture \"{picture.Content}\": {fault.Message}";
        }
    }

    static string? FindButtonError(Pressable button)
    {
        if (
            button is not { Enabled: true, Locked: false, HasListener: false }
            || !VisibleScreen.CanReceiveInput(button)
        )
        {
            return null;
        }
        string name = button is Button { Text: "" } plain
            ? plain.Icon
            : string.Join(' ', VisibleScreen.TextsIn(button));
        return $"nothing handles a press of the {button.GetType().Name} \"{name}\"";
    }

    [GeneratedRegex(@"^[a-z]+(_[a-z0-9]+)+$|\{\d\}|%[a-z]\b")]
    private static partial Regex KeyOrPlaceholder();
}
