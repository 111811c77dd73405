using Engine.Drawing;

namespace Strikora.Practice;

/// <summary>
/// Draws the mark of a zone, with a pattern for each colour: white glows inwards, green is solid and red is hatched.
/// </summary>
public sealed class ZoneRenderer : Renderer
{
    const float GroundOutlineWidth = .6f;
    const float UprightOutlineWidth = .3f;
    const float HeightAboveGrass = .04f;

    public ZoneRenderer() => Order = DrawOrder.GroundMarks - 1;

    public override bool IsTransparent => true;

    /// <summary>Whether the mark stands upright and faces along x, as in a goal's mouth.</summary>
    public bool IsUpright { get; init; }

    /// <summary>Size along x and z for a mark on the ground, or width and height for an upright one.</summary>
    public Vector2 Size { get; set; }
    public Colour Colour { get; set; } = Colour.White;
    public float OutlineAlpha { get; set; } = PratciseCheckpoint.FullOutlineAlpha;
    public float FillAlpha { get; set; } = PratciseCheckpoint.FullFillAlpha;
    public bool ShowsOutline { get; set; } = true;
    public bool ShowsFill { get; set; } = true;

    public override void Draw(View view)
    {
        var alphas = new Vector2(ShowsOutline ? OutlineAlpha : 0, ShowsFill ? FillAlpha : 0);
        if (alphas == Vector2.Zero)
        {
            return;
        }
        var shader = ShaderProgram.Get("sprite", "zone").SetView(view);
        shader.Set("halfSize", Vector2.Abs(Size) / 2);
        shader.Set("tint", Colour.ToVector());
        shader.Set("alphas", alphas);
        shader.Set("band", IsUpright ? UprightOutlineWidth : GroundOutlineWidth);
        var turn = IsUpright ? Matrix4x4.CreateRotationY(MathF.PI / 2) : Matrix4x4.CreateRotationX(MathF.PI / 2);
        var lift = Matrix4x4.CreateTranslation(0, IsUpright ? Size.Y / 2 : HeightAboveGrass, 0);
        shader.DrawDoubleSided(
            SpriteRenderer.UnitSquare,
            Matrix4x4.CreateScale(Size.X, Size.Y, 1) * turn * lift * Transform.ToWorldMatrix
        );
    }
}
