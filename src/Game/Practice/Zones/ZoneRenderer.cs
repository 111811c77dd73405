using Engine.Drawing;

namespace Strikora.Practice;

/// <summary>
/// Draws the mark of a zone, with a pattern for each colour: white glows inwards, green is solid and red is hatched.
/// </summary>
public sealed class ZoneRenderer : Renderer
{
    const float GroundBand = .6f;
    const float UprightBand = .3f;
    const float AboveGrass = .04f;

    public ZoneRenderer() => Order = DrawOrder.Marks - 1;

    public override bool IsSeeThrough => true;

    /// <summary>Whether the mark stands upright and faces along x, as in a goal's mouth.</summary>
    public bool IsUpright { get; init; }

    /// <summary>Size along x and z for a mark on the ground, or width and height for an upright one.</summary>
    public Vector2 Size { get; set; }
    public Colour Colour { get; set; } = Colour.White;
    public float OutlineAlpha { get; set; } = PratciseCheckpoint.FullOutline;
    public float FillAlpha { get; set; } = PratciseCheckpoint.FullFill;
    public bool ShowsOutline { get; set; } = true;
    public bool ShowsFill { get; set; } = true;

    public override void Draw(View view)
    {
        var alphas = new Vector2(ShowsOutline ? OutlineAlpha : 0, ShowsFill ? FillAlpha : 0);
        if (alphas == Vector2.Zero)
        {
            return;
        }
        var effect = Effect.Of("sprite", "zone").Begin(view);
        effect.Set("halfSize", Vector2.Abs(Size) / 2);
        effect.Set("tint", Colour.ToVector());
        effect.Set("alphas", alphas);
        effect.Set("band", IsUpright ? UprightBand : GroundBand);
        var turn = IsUpright ? Matrix4x4.CreateRotationY(MathF.PI / 2) : Matrix4x4.CreateRotationX(MathF.PI / 2);
        var lift = Matrix4x4.CreateTranslation(0, IsUpright ? Size.Y / 2 : AboveGrass, 0);
        effect.DrawThin(
            SpriteRenderer.Card,
            Matrix4x4.CreateScale(Size.X, Size.Y, 1) * turn * lift * Transform.ToWorldMatrix
        );
    }
}
