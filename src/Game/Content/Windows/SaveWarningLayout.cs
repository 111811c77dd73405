using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>A warning that lies over every screen while the player's progress can't be saved.</summary>
static class SaveWarningLayout
{
    static Canvas? canvas;

    public static void ShowWhileSavingFails() => World.FramePartStarted += Update;

    static void Update()
    {
        if (SafeFile.HasFailedWrites && canvas == null)
        {
            canvas = Build();
            Stage.Main.Add(canvas);
        }
        else if (!SafeFile.HasFailedWrites && canvas != null)
        {
            Stage.Main.Remove(canvas);
            canvas = null;
        }
    }

    public static Canvas Build()
    {
        var warning = new Canvas
        {
            Order = int.MaxValue,
            HeightWeight = Canvas.FitWholeReference,
            TakesInput = false,
        };
        var plate = warning.Add(new Shape(Place.Bottom(0, 0, 1400, 40), Colours.Alert, radius: 8, Brush.DefaultSlant));
        plate.Add(new Label(Place.Fill(), TextRole.Text, 26, Loc.Get("save_refused"), TextAlign.Centre));
        plate.SlideIn(0, 40);
        return warning;
    }
}
