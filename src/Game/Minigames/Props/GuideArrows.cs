using Strikora.Menu;

namespace Strikora.Minigames;

/// <summary>The arrows that show the path of a course until play begins.</summary>
static class GuideArrows
{
    const float Alpha = .5f;

    public static void Show(Effects[] arrows) =>
        Array.ForEach(arrows, arrow => arrow.SetAlphaLerp(Alpha, instant: true));

    public static void FadeOut(Effects[] arrows) =>
        Array.ForEach(arrows, arrow => arrow.AlphaLerp(arrow.GetImageAlpha, 0));
}
