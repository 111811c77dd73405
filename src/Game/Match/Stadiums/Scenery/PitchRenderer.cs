using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Draws the pitch as one rectangle. The shader computes grass, mown bands and markings for each pixel.</summary>
sealed class PitchRenderer : Renderer
{
    const int GroundPictureWidth = 2048;
    const int GroundPictureHeight = 1024;
    const int RowsPaintedPerFrame = 128;

    // Values of "_Shininess" for damp and for soaked grass. The lower the value, the wetter the grass.
    const float DampShininess = .7f;
    const float SoakedShininess = .3f;

    static readonly Lazy<Texture> noiseTexture = new(() =>
    {
        const int n = 512;
        float[] fine = Noise.CreateSmooth(n, 256, 128, 1);
        float[] finer = Noise.CreateSmooth(n, 512, 256, 2);
        float[] blotch = Noise.CreateClouds(n, 16, 4, 3);
        float[] wide = Noise.CreateClouds(n, 4, 4, 9);
        float[] drift = Noise.CreateClouds(n, 8, 6, 17);
        return Noise.CreateDataTexture(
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
    readonly RenderTexture strip = new(GroundPictureWidth, RowsPaintedPerFrame, depth: false);
    Texture? picture;
    Task? uploadPreparationTask;
    int paintedRows;
    bool wasPictureShown;
    float paintedSnow = -1;

    public PitchRenderer()
    {
        Order = DrawOrder.Ground;
        var half = StadiumBuilding.GroundHalfSize;
        var b = new MeshBuilder();
        b.AddQuad(
            new(-half.X, 0, -half.Y),
            new(half.X, 0, -half.Y),
            new(half.X, 0, half.Y),
            new(-half.X, 0, half.Y),
            Vector3.UnitY,
            Colour.White,
            MeshBuilder.FullyLit
        );
        ground = b.ToMesh();
    }

    /// <summary>
    /// Noise texture for grass, snow and clouds. Its four channels hold blades, blotches, wide patches and drifts.
    /// </summary>
    public static Texture NoiseTexture => noiseTexture.Value;

    /// <summary>The material whose "_Shininess" tells how dry the grass is.</summary>
    public required Material Material { get; init; }
    public required StadiumScenery Scenery { get; init; }
    public Texture Light { get; set; } = null!;

    float Snow => Scenery.CurrentWeatherLighting.Weather == WeatherType.Snow ? 1 : 0;

    /// <summary>
    /// Paints the next strip of the prerendered ground. Slow computers show this picture instead of computing the
    /// ground for each pixel. One strip per frame is painted, so that no frame takes long.
    /// </summary>
    public void PaintNextStrip()
    {
        if (!GraphicsQuality.Current.HasBakedGround)
        {
            return;
        }
        if (paintedSnow != Snow)
        {
            // After a change of weather, the loading screen stays until the new picture is ready.
            wasPictureShown &= paintedSnow < 0;
            paintedSnow = Snow;
            StartGroundPicture();
        }
        if (uploadPreparationTask == null)
        {
            PaintStrip(picture!);
        }
    }

    void StartGroundPicture()
    {
        picture?.Dispose();
        picture = new(GroundPictureWidth, GroundPictureHeight)
        {
            IsDataTexture = true,
            HasMipmaps = true,
            IsAnisotropic = true,
            DropsPixels = true,
        };
        paintedRows = 0;
        uploadPreparationTask = null;
    }

    void PaintStrip(Texture whole)
    {
        var painter = ShaderProgram.Get("flat", "pitch", "BAKE");
        painter.Set("grass", NoiseTexture);
        painter.Set("reach", StadiumBuilding.GroundHalfSize);
        painter.Set("snow", Snow);
        strip.DrawStrip(paintedRows, GroundPictureHeight, () => painter.Draw(ground));
        strip.CopyTo(whole, paintedRows);
        paintedRows += RowsPaintedPerFrame;
        if (paintedRows == GroundPictureHeight)
        {
            uploadPreparationTask = Task.Run(whole.PrepareUpload);
        }
    }

    bool IsReady =>
        !GraphicsQuality.Current.HasBakedGround
        || (uploadPreparationTask != null && BackgroundWork.IsFinished(uploadPreparationTask));

    public override void Draw(View view)
    {
        if (!IsReady && !wasPictureShown && !view.HasOwnLight)
        {
            // The loading screen stays until the ground picture is ready. Without the picture, a slow computer would need
            // the most expensive shader.
            WorldPainter.MarkIncomplete();
            return;
        }
        wasPictureShown = true;
        bool baked = GraphicsQuality.Current.HasBakedGround && IsReady;
        float wet = Math.Clamp(
            (DampShininess - Material.GetFloat("_Shininess")) / (DampShininess - SoakedShininess),
            0,
            1
        );
        string variant =
            !baked ? ""
            : wet > 0 ? "BAKED"
            : "BAKED DRY";
        var shader = ShaderProgram.Get("pitch", "pitch", variant).SetView(view);
        var now = Scenery.CurrentWeatherLighting;
        int lights = GraphicsQuality.Current.ShadowLightCount;
        if (baked)
        {
            shader.Set("surfaceMap", picture!);
        }
        else
        {
            shader.Set("grass", NoiseTexture);
        }
        shader.Set("shadowMap", Scenery.Shadows.ShadowTexture);
        shader.Set("lightMap", Light);
        shader.Set("reach", StadiumBuilding.GroundHalfSize);
        shader.Set("sunShare", now.BlockedSunFractions(lights));
        shader.Set("skyShare", now.BlockedSkyFractions(lights));
        shader.Set("wet", wet);
        shader.Set("snow", Snow);
        shader.Set("lampsOn", Scenery.LampIntensity);
        shader.Set("skyColour", (now.HorizonColour + now.ZenithColour) * .5f);
        shader.Draw(ground);
    }

    protected override void OnDestroyed()
    {
        ground.Dispose();
        strip.Dispose();
        picture?.Dispose();
    }
}
