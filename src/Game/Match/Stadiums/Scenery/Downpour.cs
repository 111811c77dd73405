using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Draws rain or snow as a box of drops that follows the camera. Drops that leave the box come back in on the opposite
/// side.
/// </summary>
sealed class Downpour : Renderer
{
    const int Splashes = 420;

    Mesh? drops;
    Mesh? splashes;

    public Downpour() => Order = DrawOrder.Air;

    public bool IsSnow { get; set; }

    public override void Draw(View view)
    {
        drops ??= Scatter(seed: 1, IsSnow ? 2200 : 2600);
        var effect = Effect.Of("fall").Begin(view);
        effect.Set("speed", IsSnow ? new Vector3(3, -9, 1.5f) : new(7, -75, 3));
        effect.Set("size", IsSnow ? new Vector2(.10f, .10f) : new(.022f, 1.5f));
        effect.Set("tint", IsSnow ? new Vector4(1, 1, 1, .85f) : new(.80f, .87f, .95f, .38f));
        effect.DrawThin(drops);
        if (!IsSnow)
        {
            Splash(view);
        }
    }

    static Mesh Scatter(int seed, int count)
    {
        var chance = new Random(seed);
        return LampGlow.Cards(
            Enumerable
                .Range(0, count)
                .Select(_ => (new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle()), 1f))
        );
    }

    void Splash(View view)
    {
        splashes ??= Scatter(seed: 2, Splashes);
        // Splashes are drawn around the point on the grass at the centre of the picture, or 45 units ahead of the
        // camera if that point is too far away.
        if (view.Forward.Y > -.05f)
        {
            return;
        }
        var middle = view.Eye - view.Forward * (view.Eye.Y / view.Forward.Y);
        if (Vector3.Distance(middle, view.Eye) > 90)
        {
            middle = view.Eye + view.Forward.Flat().Unit() * 45;
        }
        var effect = Effect.Of("splash").Begin(view);
        effect.Set("middle", new Vector2(middle.X, middle.Z));
        effect.Set("tint", new Vector4(.82f, .90f, .97f, .55f));
        effect.DrawThin(splashes);
    }

    protected override void OnDestroyed()
    {
        drops?.Dispose();
        splashes?.Dispose();
    }
}
