using Strikora.Foundation.Look;

namespace Strikora.Minigames;

/// <summary>The arrows that show the path of a course until play begins.</summary>
static class GuideArrows
{
    const float ArrowOpacity = .5f;

    public static void Show(Effects[] arrows) =>
        Array.ForEach(arrows, arrow => arrow.SetAlphaLerp(ArrowOpacity, instant: true));

    public static void FadeOut(Effects[] arrows) =>
        Array.ForEach(arrows, arrow => arrow.AlphaLerp(arrow.GetImageAlpha, 0));
}
