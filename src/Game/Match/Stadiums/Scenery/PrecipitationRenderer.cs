using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Draws rain or snow as a box of drops that follows the camera. Drops that leave the box come back in on the opposite
/// side.
/// </summary>
sealed class PrecipitationRenderer : Renderer
{
    const int SplashCount = 420;

    Mesh? drops;
    Mesh? splashes;

    public PrecipitationRenderer() => Order = DrawOrder.FloatingObjects;

    public bool IsSnow { get; set; }

    public override void Draw(View view)
    {
        drops ??= BuildRandomBillboards(seed: 1, IsSnow ? 2200 : 2600);
        var shader = ShaderProgram.Get("fall").SetView(view);
        shader.Set("speed", IsSnow ? new Vector3(3, -9, 1.5f) : new(7, -75, 3));
        shader.Set("size", IsSnow ? new Vector2(.10f, .10f) : new(.022f, 1.5f));
        shader.Set("tint", IsSnow ? new Vector4(1, 1, 1, .85f) : new(.80f, .87f, .95f, .38f));
        shader.DrawDoubleSided(drops);
        if (!IsSnow)
        {
            DrawSplashes(view);
        }
    }

    static Mesh BuildRandomBillboards(int seed, int count)
    {
        var random = new Random(seed);
        return LampGlow.BuildBillboards(
            Enumerable
                .Range(0, count)
                .Select(_ => (new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()), 1f))
        );
    }

    void DrawSplashes(View view)
    {
        splashes ??= BuildRandomBillboards(seed: 2, SplashCount);
        // Splashes are drawn around the point on the grass at the centre of the picture, or 45 units ahead of the
        // camera if that point is too far away.
        if (view.Forward.Y > -.05f)
        {
            return;
        }
        var centre = view.CameraPosition - view.Forward * (view.CameraPosition.Y / view.Forward.Y);
        if (Vector3.Distance(centre, view.CameraPosition) > 90)
        {
            centre = view.CameraPosition + view.Forward.Flat().Normalised() * 45;
        }
        var shader = ShaderProgram.Get("splash").SetView(view);
        shader.Set("middle", new Vector2(centre.X, centre.Z));
        shader.Set("tint", new Vector4(.82f, .90f, .97f, .55f));
        shader.DrawDoubleSided(splashes);
    }

    protected override void OnDestroyed()
    {
        drops?.Dispose();
        splashes?.Dispose();
    }
}
