using Engine.Drawing;

namespace Strikora.Content;

/// <summary>Objects that a match has on the pitch besides players and ball.</summary>
static class MatchProps
{
    /// <summary>Height in units of the pedestal that carries the ball or a trophy.</summary>
    const float PedestalHeight = 2.9f;
    const float TrophyScale = 1.5f;

    public static TackleLine TackleLine() => AimArrow.CreateLine("Tackle line", new(255, 84, 60, 200), width: .35f);

    public static ParticleSystem[] CreateTrophyConfetti() => [Confetti(-9), Confetti(9)];

    public static MatchTrophyHolder CreatePedestal()
    {
        var stand = new SceneObject("Stand");
        stand.Add(new PropRenderer { Model = "pedestal" });
        Transform Top(string name, float height, float size)
        {
            var top = new SceneObject(name, stand.Transform).Transform;
            top.LocalPosition = new(0, PedestalHeight + height, 0);
            top.LocalScale = new(size);
            return top;
        }
        return stand.Add(
            new MatchTrophyHolder
            {
                trophyParent = Top("trophy", 0, TrophyScale),
                ballParent = Top("ball", PitchDimensions.BallRadius, 1),
            }
        );
    }

    /// <summary>Creates confetti that falls on the winners during the trophy celebration.</summary>
    static ParticleSystem Confetti(float x)
    {
        var cannon = new SceneObject("Confetti");
        cannon.Transform.LocalPosition = new(x, 13, 2);
        cannon.Transform.LocalRotation = Maths.Rotation(180, 0, 0);
        return cannon.Add(
            new ParticleSystem
            {
                Duration = 4,
                ParticlesPerSecond = 90,
                MaxParticles = 600,
                EmissionBoxSize = new(20, 2, 16),
                LifetimeSeconds = (3.5f, 4.5f),
                StartSpeed = (1, 4),
                StartSize = (.14f, .28f),
                SpreadDegrees = 30,
                StartColours = LevelEffects.ConfettiColours,
            }.WithPaperMotion()
        );
    }

    /// <summary>Creates a vignette: the edges of the picture become dark, to draw attention to kicker and goal.</summary>
    public static SpriteRenderer CreateVignette(Transform camera)
    {
        const int Width = 160;
        const int Height = 90;
        var pixels = new byte[Width * Height * 4];
        for (int i = 0; i < Width * Height; i++)
        {
            float x = (i % Width + .5f) / Width * 2 - 1;
            float y = (i / Width + .5f) / Height * 2 - 1;
            float fromMiddle = MathF.Sqrt(x * x * .8f + y * y * .75f);
            pixels[i * 4 + 2] = 40;
            pixels[i * 4 + 3] = (byte)(175 * Maths.SmoothStep(0, 1, Maths.InverseLerp(.62f, 1.25f, fromMiddle)));
        }
        return new SceneObject("Focus", camera).Add(
            new SpriteRenderer
            {
                Texture = new(Width, Height, pixels),
                FillsScreen = true,
                Order = DrawOrder.Overlay,
                Enabled = false,
            }
        );
    }
}
