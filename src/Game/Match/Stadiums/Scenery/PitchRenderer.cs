using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Draws the pitch as one rectangle. The shader computes grass, mown bands and markings for each pixel.
/// </summary>
sealed class PitchRenderer : Renderer
{
    const int PictureWidth = 2048;
    const int PictureHeight = 1024;
    const int StripHeight = 128;

    // Values of "_Shininess" at which the grass begins to reflect, and at which it reflects most.
    const float Damp = .7f;
    const float Soaked = .3f;

    static readonly Lazy<Texture> grass = new(() =>
    {
        const int n = 512;
        float[] fine = Noise.Lattice(n, 256, 128, 1);
        float[] finer = Noise.Lattice(n, 512, 256, 2);
        float[] blotch = Noise.Clouds(n, 16, 4, 3);
        float[] wide = Noise.Clouds(n, 4, 4, 9);
        float[] drift = Noise.Clouds(n, 8, 6, 17);
        return Noise.Pack(
            n,
            n,
            (x, y) =>
            {
                int i = y * n + x;
                return new(fine[i] * .5f + finer[i] * .5f, blotch[i], wide[i], drift[i]);
            }
        );
    });

    readonly Mesh ground;
    readonly RenderTexture strip = new(PictureWidth, StripHeight, depth: false);
    Texture? picture;
    Task? finishing;
    int painted;
    bool wasShown;
    float paintedSnow = -1;

    public PitchRenderer()
    {
        Order = DrawOrder.Ground;
        var half = StadiumBuilding.GroundHalf;
        var b = new MeshBuilder();
        b.Quad(
            new(-half.X, 0, -half.Y),
            new(half.X, 0, -half.Y),
            new(half.X, 0, half.Y),
            new(-half.X, 0, half.Y),
            Vector3.UnitY,
            Colour.White,
            MeshBuilder.Lit
        );
        ground = b.ToMesh();
    }

    /// <summary>
    /// Noise texture for grass, snow and clouds. Its four channels hold blades, blotches, wide patches and drifts.
    /// </summary>
    public static Texture Grass => grass.Value;

    /// <summary>The material whose "_Shininess" tells how dry the grass is.</summary>
    public required Material Material { get; init; }
    public required StadiumScenery Scenery { get; init; }
    public Texture Light { get; set; } = null!;

    float Snow => Scenery.Now.Weather == WeatherType.Snow ? 1 : 0;

    /// <summary>
    /// Paints the next strip of the prerendered ground. Slow computers show this picture instead of computing the
    /// ground for each pixel. One strip per frame is painted, so that no frame takes long.
    /// </summary>
    public void PrepareStrip()
    {
        if (!Quality.Current.BakedGround)
        {
            return;
        }
        if (paintedSnow != Snow)
        {
            // When the weather is set, the loading screen still covers the pitch. It waits for the new picture as it
            // did for the first one.
            wasShown &= paintedSnow < 0;
            paintedSnow = Snow;
            StartPicture();
        }
        if (finishing == null)
        {
            PaintStrip(picture!);
        }
    }

    void StartPicture()
    {
        picture?.Dispose();
        picture = new(PictureWidth, PictureHeight)
        {
            IsData = true,
            Mipmaps = true,
            Slanting = true,
            DropsPixels = true,
        };
        painted = 0;
        finishing = null;
    }

    void PaintStrip(Texture whole)
    {
        var painter = Effect.Of("flat", "pitch", "BAKE");
        painter.Set("grass", Grass);
        painter.Set("reach", StadiumBuilding.GroundHalf);
        painter.Set("snow", Snow);
        strip.PaintStrip(painted, PictureHeight, () => painter.Draw(ground));
        strip.CopyTo(whole, painted);
        painted += StripHeight;
        if (painted == PictureHeight)
        {
            finishing = Task.Run(whole.GetReady);
        }
    }

    bool IsReady => !Quality.Current.BakedGround || (finishing != null && BackgroundWork.IsFinished(finishing));

    public override void Draw(View view)
    {
        if (!IsReady && !wasShown && !view.HasOwnLight)
        {
            // Until the picture is ready, the loading screen stays. So a slow computer never has to compile the
            // expensive shader.
            WorldPainter.NoteMissing();
            return;
        }
        wasShown = true;
        bool baked = Quality.Current.BakedGround && IsReady;
        float wet = Math.Clamp((Damp - Material.GetFloat("_Shininess")) / (Damp - Soaked), 0, 1);
        string variant =
            !baked ? ""
            : wet > 0 ? "BAKED"
            : "BAKED DRY";
        var effect = Effect.Of("pitch", "pitch", variant).Begin(view);
        var now = Scenery.Now;
        int lights = Quality.Current.ShadowLights;
        if (baked)
        {
            effect.Set("surfaceMap", picture!);
        }
        else
        {
            effect.Set("grass", Grass);
        }
        effect.Set("shadowMap", Scenery.Shadows.Sheet);
        effect.Set("sheet", Scenery.Shadows.Area);
        effect.Set("lightMap", Light);
        effect.Set("reach", StadiumBuilding.GroundHalf);
        effect.Set("sunShare", now.SunShare(lights));
        effect.Set("skyShare", now.SkyShare(lights));
        effect.Set("wet", wet);
        effect.Set("snow", Snow);
        effect.Set("lampsOn", Scenery.LampsOn);
        effect.Set("skyColour", (now.Horizon + now.Zenith) * .5f);
        effect.Draw(ground);
    }

    protected override void OnDestroyed()
    {
        ground.Dispose();
        strip.Dispose();
        picture?.Dispose();
    }
}
