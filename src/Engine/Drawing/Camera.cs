namespace Engine.Drawing;

/// <summary>
/// Draws what is visible from its object's position, in the object's forward direction. Cameras with a target texture draw
/// first, the others in ascending order of <see cref="Order"/>. Viewport positions run from (0, 0) at the lower left to (1,
/// 1). Screen positions are in pixels from the upper left.
/// </summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 45;
    public bool IsOrthographic { get; set; }

    /// <summary>Half the height in units of what an orthographic camera shows.</summary>
    public float OrthographicHalfHeight { get; set; } = 5;
    public float NearPlane { get; set; } = .5f;
    public float FarPlane { get; set; } = 2500;
    public int Order { get; set; }

    /// <summary>One bit for each layer. The camera draws only objects whose layer's bit is set.</summary>
    public int CullingMask { get; set; } = -1;
    public RenderTexture? TargetTexture { get; set; }

    /// <summary>
    /// Colour that fills the picture before the camera draws. If null, the camera draws over the pictures of earlier
    /// cameras.
    /// </summary>
    public Colour? Background { get; set; } = Colour.Black;

    /// <summary>Lighting for this camera alone, or null for <see cref="Lighting.Current"/>.</summary>
    public Lighting? Light { get; set; }

    /// <summary>Whether this is the camera through which the player sees the world.</summary>
    public bool IsMain { get; set; }

    public static IReadOnlyList<Camera> All => all;

    /// <summary>The camera marked as main or, if there is none, the first that draws on the screen.</summary>
    public static Camera? Main => all.Find(c => c.IsMain) ?? all.Find(c => c.TargetTexture == null);

    readonly View view = new();
    float? aspectRatio;

    /// <summary>The camera's position, direction and projection at this moment.</summary>
    public View View
    {
        get
        {
            view.Set(this, SizeInPixels);
            return view;
        }
    }

    public Vector2 SizeInPixels => TargetTexture is { } t ? new(t.Width, t.Height) : Device.ScreenSize;

    /// <summary>Width divided by height: that of the camera's picture, unless another value has been set.</summary>
    public float AspectRatio
    {
        get => aspectRatio ?? SizeInPixels.X / MathF.Max(1, SizeInPixels.Y);
        set => aspectRatio = value;
    }

    protected override void OnEnabled()
    {
        int i = all.FindLastIndex(c => c.Order <= Order);
        all.Insert(i + 1, this);
    }

    protected override void OnDisabled() => all.Remove(this);

    /// <summary>
    /// Returns the viewport position (x, y) of a position in the world. z is the distance along the line of sight,
    /// negative behind the camera.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 position)
    {
        var d = position - Transform.Position;
        float ahead = Vector3.Dot(d, Transform.Forward);
        float high = IsOrthographic ? OrthographicHalfHeight : Maths.Tan(FieldOfView * Maths.ToRadians / 2) * ahead;
        if (MathF.Abs(high) < 1e-6f)
        {
            high = 1e-6f;
        }
        return new(
            Vector3.Dot(d, Transform.Right) / (high * AspectRatio) * .5f + .5f,
            Vector3.Dot(d, Transform.Up) / high * .5f + .5f,
            ahead
        );
    }

    /// <summary>
    /// Whether a position lies inside the picture. The margin extends the picture's edges by a fraction of its size.
    /// </summary>
    public bool IsInPicture(Vector3 position, float margin = 0)
    {
        var seen = WorldToViewport(position);
        return seen.Z > 0 && IsWithin(seen.X) && IsWithin(seen.Y);

        bool IsWithin(float share) => share > -margin && share < 1 + margin;
    }

    public Vector3 ViewportToWorld(Vector3 position)
    {
        float high = IsOrthographic
            ? OrthographicHalfHeight
            : Maths.Tan(FieldOfView * Maths.ToRadians / 2) * position.Z;
        return Transform.Position
            + Transform.Forward * position.Z
            + Transform.Right * ((position.X * 2 - 1) * high * AspectRatio)
            + Transform.Up * ((position.Y * 2 - 1) * high);
    }

    public Vector3 WorldToScreen(Vector3 position) => ViewportToScreen(WorldToViewport(position));

    Vector3 ScreenToWorld(Vector3 position) => ViewportToWorld(ScreenToViewport(position));

    Vector3 ViewportToScreen(Vector3 position) =>
        new(position.X * SizeInPixels.X, (1 - position.Y) * SizeInPixels.Y, position.Z);

    Vector3 ScreenToViewport(Vector3 position) =>
        new(position.X / SizeInPixels.X, 1 - position.Y / SizeInPixels.Y, position.Z);

    /// <summary>
    /// Returns the ray from the camera through a point of the screen. Everything on the ray appears at that point.
    /// </summary>
    public (Vector3 From, Vector3 Direction) ScreenToRay(Vector2 point)
    {
        Vector3 near = ScreenToWorld(new(point, NearPlane));
        Vector3 far = ScreenToWorld(new(point, NearPlane + 1));
        return (near, Vector3.Normalize(far - near));
    }
}
