using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>A line at the bottom of the pitch that says what to do next.</summary>
static class PromptLayout
{
    public static Canvas Build(string name, string key)
    {
        var owner = new SceneObject(name);
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Hint);
        var plate = canvas.Add(new Shape(Place.Bottom(0, 150, 620, 84), Colours.Dark, radius: 12, Brush.DefaultSlant));
        plate.AddText(Place.Fill(), key, TextStyle.CardTitle, TextAlign.Centre);
        plate.Add(ShortcutBadge.Accept);
        owner.Add(new PulseAnimation { element = plate });
        return canvas;
    }
}
