using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A 3D trophy on a screen, rendered by a camera of its own. The trophy is as high as its element.</summary>
public sealed class TrophyFigure : Component
{
    const float FieldOfView = 18;

    /// <summary>Distance between the camera and a trophy, in heights of the trophy.</summary>
    const float EyeDistance = 3.5f;
    const float Apart = 100;
    const int Spots = 64;

    /// <summary>
    /// Position of the first trophy: far below the pitch and the menu's footballers, where no other camera sees it.
    /// </summary>
    static readonly Vector3 cellar = new(0, -9400, 0);
    static int made;

    public required CameraView View { get; init; }
    public required PropRenderer Renderer { get; init; }
    public float DegreesASecond { get; set; }

    /// <summary>0 draws a dark silhouette, 1 the true colours.</summary>
    public float Won
    {
        get;
        set
        {
            field = value;
            Renderer.Material.SetFloat("_Won", value);
        }
    }

    /// <summary>Name of the trophy's model in the list of props. Null hides the trophy.</summary>
    public string? Model
    {
        set
        {
            View.Shown = value != null;
            if (value == null)
            {
                return;
            }
            var (low, high) = PropModels.Size(value);
            Renderer.Model = value;
            float width = 2 * MathF.Max(high.X, -low.X);
            Renderer.Transform.LocalScale = new(1 / MathF.Max(high.Y - low.Y, width));
        }
    }

    /// <summary>Creates a trophy, still without a model, in an element that should be square.</summary>
    public static TrophyFigure In(Element holder)
    {
        var stand = new SceneObject("Trophy", ScreenCanvas.OwnerOf(holder).Transform);
        stand.Transform.Position = cellar + new Vector3(made++ % Spots * Apart, 0, 0);
        var eye = new SceneObject("eye", stand.Transform);
        eye.Transform.LocalPosition = new(0, .49f, -EyeDistance);
        var camera = eye.Add(
            new Camera
            {
                FieldOfView = FieldOfView,
                Near = 1,
                Far = 2 * EyeDistance,
                Enabled = false,
            }
        );
        return stand.Add(
            new TrophyFigure
            {
                View = holder.Add(new CameraView(Place.Fill(), camera)),
                Renderer = new SceneObject("model", stand.Transform).Add(new PropRenderer { CastsShadow = false }),
            }
        );
    }

    protected override void OnUpdate()
    {
        if (View.Visible)
        {
            Renderer.Transform.LocalRotation *= Maths.Yaw(DegreesASecond * Time.UnscaledDelta);
        }
    }
}
