using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The sparks, confetti and floating numbers of the levels.</summary>
static class LevelEffects
{
    public static readonly Colour[] ConfettiColours =
    [
        Colours.QuickMatch,
        Colours.Season,
        Colours.Shop,
        Colour.White,
        Colours.Euro,
    ];

    public static readonly Template Sparks = new(
        "Sparks",
        root =>
            root.Add(
                new ParticleSystem
                {
                    Duration = 1.2f,
                    BurstCount = 14,
                    ParticlesPerSecond = 36,
                    MaxParticles = 80,
                    EmissionBoxSize = new(5, 0, 5),
                    SpreadDegrees = 24,
                    LifetimeSeconds = (.7f, 1.2f),
                    StartSpeed = (12, 19),
                    StartSize = (.9f, 1.8f),
                    StartColours = [Colours.Shop, Colours.QuickMatch, Colour.White],
                    ColourOverLifetime = Gradient.FadeOut,
                    Texture = ParticleTextures.Star,
                }
            )
    );

    public static readonly Template ScoreText = new(
        "Score text",
        root =>
            root.Add(
                new PratciseScoreText
                {
                    _text = root.Add(CreateOutlinedText(TextRole.Number, DrawOrder.FloatingObjects)),
                }
            )
    );

    /// <summary>Creates a text with a dark outline, which can be read on grass and on snow.</summary>
    public static WorldText CreateOutlinedText(TextRole role, int order) =>
        new()
        {
            Role = role,
            Order = order,
            OutlineWidth = 14,
            OutlineColour = Colours.DarkBlue,
        };

    /// <summary>Adds particles that burst out of a zone.</summary>
    public static ParticleSystem AddBurst(SceneObject zone) =>
        new SceneObject("Burst", zone.Transform).Add(
            new ParticleSystem
            {
                Duration = .1f,
                BurstCount = 30,
                MaxParticles = 60,
                SpreadDegrees = 50,
                LifetimeSeconds = (.5f, .8f),
                StartSpeed = (6, 14),
                StartSize = (1, 2),
                GravityFactor = 1.5f,
                StartColours = [Colours.Claim, Colours.QuickMatch, Colour.White],
                ColourOverLifetime = Gradient.FadeOut,
                Texture = ParticleTextures.Star,
            }
        );

    /// <summary>Adds three confetti cannons above the upper edge of the picture, which move with the camera.</summary>
    public static ParticleSystem[] AddConfetti(Transform camera) =>
        [AddConfettiCannon(camera, -12), AddConfettiCannon(camera, 0), AddConfettiCannon(camera, 12)];

    static ParticleSystem AddConfettiCannon(Transform camera, float x)
    {
        var cannon = new SceneObject("Confetti", camera);
        cannon.Transform.LocalPosition = new(x, 11, 24);
        cannon.Transform.LocalRotation = Maths.Rotation(180, 0, 0);
        return cannon.Add(
            new ParticleSystem
            {
                Duration = .1f,
                BurstCount = 80,
                MaxParticles = 80,
                EmissionBoxSize = new(12, 2, 8),
                SpreadDegrees = 40,
                LifetimeSeconds = (3, 4),
                StartSpeed = (4, 26),
                StartSize = (.25f, .45f),
                StartColours = ConfettiColours,
            }.WithPaperMotion()
        );
    }

    /// <summary>Makes confetti tumble and flutter like paper as it falls.</summary>
    public static ParticleSystem WithPaperMotion(this ParticleSystem confetti)
    {
        confetti.StartRotation = (0, 360);
        confetti.RotationSpeed = (-260, 260);
        confetti.GravityFactor = .5f;
        confetti.Drag = 1.6f;
        confetti.SwaySpeed = 2;
        confetti.Tumbles = true;
        return confetti;
    }
}
