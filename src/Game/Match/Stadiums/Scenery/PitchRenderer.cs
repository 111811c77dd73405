using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Grass, mown bands and markings: one rectangle, everything else is worked out per pixel.</summary>
sealed class PitchRenderer : Renderer
{
    const int PictureWidth = 2048;
    const int PictureHeight = 1024;
    const int StripHeight = 128;

    // Values of "_Shininess": the grass begins to mirror, and it mirrors most.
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

    /// <summary>Blades, blotches, wide patches, and ripples for rain and drifts of snow. Clouds are made of it too.</summary>
    public static Texture Grass => grass.Value;

    /// <summary>Its "_Shininess" says how dry the grass is.</summary>
    public required Material Material { get; init; }
    public required StadiumScenery Scenery { get; init; }
    public Texture Light { get; set; } = null!;

    float Snow => Scenery.Now.Weather == WeatherType.Snow ? 1 : 0;

    /// <summary>
    /// Weak machines read the ground from a picture: one look-up per pixel instead of 150 sums. It is painted in strips,
    /// one a frame, so that no frame waits for it.
    /// </summary>
    public void PrepareStrip()
    {
        if (!Quality.Current.BakedGround)
        {
            return;
        }
        if (paintedSnow != Snow)
        {
            // The weather is chosen behind the loading screen, which waits for the new picture as it did for the first.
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
            // The loading screen waits, and a weak machine never compiles the costly shader.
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
