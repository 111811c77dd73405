using Engine.Drawing;

namespace Strikora.Content;

/// <summary>What a match puts on and over the pitch besides players and ball.</summary>
static class MatchProps
{
    /// <summary>Top of the pedestal on which the ball or a trophy waits.</summary>
    const float StandHeight = 2.9f;
    const float TrophySize = 1.5f;

    public static void Place(Game game)
    {
        game.penaltyArrow = AimArrow.Create();
        game.tackleLine = AimArrow.AddLine("Tackle line", new(255, 84, 60, 200), .35f);
        game.trophyHolder = Stand();
        game.finalKonfetti = [Confetti(-9), Confetti(9)];
    }

    static MatchTrophyHolder Stand()
    {
        var stand = new SceneObject("Stand");
        stand.Add<PropRenderer>(p => p.Model = "pedestal");
        Transform Top(string name, float height, float size)
        {
            var top = new SceneObject(name, stand.Transform).Transform;
            (top.LocalPosition, top.LocalScale) = (new(0, StandHeight + height, 0), new(size));
            return top;
        }
        return stand.Add<MatchTrophyHolder>(h => (h.trophyParent, h.ballParent) = (Top("trophy", 0, TrophySize), Top("ball", Sheet.BallRadius, 1)));
    }

    /// <summary>Falls on the winners until they have been looked at.</summary>
    static ParticleSystem Confetti(float x)
    {
        var cannon = new SceneObject("Confetti");
        cannon.Transform.LocalPosition = new(x, 20, 4);
        cannon.Transform.LocalRotation = Maths.Turn(180, 0, 0);
        return cannon.Add<ParticleSystem>(p =>
        {
            (p.Duration, p.Rate, p.MaxParticles, p.Area) = (4, 55, 600, new(20, 2, 16));
            (p.StartLifetime, p.StartSpeed, p.StartSize, p.Spread) = ((5, 8), (1, 4), (.25f, .5f), 30);
            (p.StartRotation, p.Spin, p.Drag, p.Flutter, p.Tumbles) = ((0, 360), (-260, 260), 1.6f, 2, true);
            p.StartColours = [new(208, 255, 0), new(0, 230, 235), new(252, 238, 33), Colour.White, new(255, 124, 146)];
        });
    }

    /// <summary>Shades the edges of the picture, so that only kicker and goal count.</summary>
    public static SpriteRenderer Focus(Transform camera)
    {
        const int Width = 160, Height = 90;
        var pixels = new byte[Width * Height * 4];
        for (int i = 0; i < Width * Height; i++)
        {
            float x = (i % Width + .5f) / Width * 2 - 1, y = (i / Width + .5f) / Height * 2 - 1, far = MathF.Sqrt(x * x * .8f + y * y * .75f);
            (pixels[i * 4 + 2], pixels[i * 4 + 3]) = (40, (byte)(175 * Maths.SmoothStep(0, 1, Maths.InverseLerp(.62f, 1.25f, far))));
        }
        return new SceneObject("Focus", camera).Add<SpriteRenderer>(s =>
            (s.Texture, s.FillsScreen, s.Order, s.Enabled) = (new(Width, Height, pixels), true, DrawOrder.Overlay, false));
    }
}
