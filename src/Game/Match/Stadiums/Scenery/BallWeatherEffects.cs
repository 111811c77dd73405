using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Shows the effects of rain and snow on the ball: it sprays water or snow, and is orange on snow, where white would be
/// hard to see.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.ShadowsLateUpdate)]
sealed class BallWeatherEffects : Component
{
    const float MinSplashFallSpeed = 3;
    const float MinTrailRollSpeed = 12;
    static readonly Colour waterColour = new(214, 228, 240, 150);
    static readonly Colour snowColour = new(250, 252, 255, 210);

    /// <summary>
    /// Orange glow of the ball on snow. Without the glow, the ball's dark pattern would make it look dark from a distance.
    /// </summary>
    static readonly Vector4 glowOnSnow = new(2, .25f, 0, .4f);

    ParticleSystem spray = null!;
    Vector3 lastPosition;
    Vector3 speed;
    float pendingDrops;
    (Ball?, WeatherType) paintedBallAndWeather;

    public required StadiumScenery Scenery { get; init; }

    protected override void OnWake() =>
        spray = Object.Add(
            new ParticleSystem
            {
                LifetimeSeconds = (.25f, .5f),
                GravityFactor = 2.2f,
                Texture = ParticleTextures.Dot,
                MaxParticles = 300,
                SizeOverLifetime = (1, 1.6f),
                ColourOverLifetime = Gradient.FadeOut,
                Duration = 0,
            }
        );

    protected override void OnLateUpdate()
    {
        if (Time.Delta <= 0 || !Graphics.IsReady || Ball.Instance is not { } ball)
        {
            return;
        }
        var weather = Scenery.Weather.StadionWeather;
        if (paintedBallAndWeather != (ball, weather))
        {
            PaintBall(ball, weather);
        }
        if (weather is not (WeatherType.Rain or WeatherType.Snow))
        {
            return;
        }
        var at = ball.VisiblePosition;
        var now = (at - lastPosition) / Time.Delta;
        // A bouncing ball makes a splash, and a ball that rolls fast leaves a trail.
        if (at.Y < 1.2f && speed.Y < -MinSplashFallSpeed && now.Y > speed.Y * .3f)
        {
            EmitDrops(at, (int)Math.Clamp(-speed.Y * 1.5f, 6, 30), now, 1);
        }
        else if (at.Y < .5f && now.Flat().Length() is > MinTrailRollSpeed and < 100)
        {
            EmitTrail(at, now);
        }
        lastPosition = at;
        speed = now;
    }

    void PaintBall(Ball ball, WeatherType weather)
    {
        paintedBallAndWeather = (ball, weather);
        if (ball.Object.GetInChildren<PropRenderer>(includeInactive: true) is { } leather)
        {
            leather.Model = weather == WeatherType.Snow ? "ball_snow" : "ball_match";
            leather.Material.SetVector("_Glow", weather == WeatherType.Snow ? glowOnSnow : Vector4.Zero);
        }
        if (ball.ballTargetMarker?.Object.Get<SpriteRenderer>() is { } marker)
        {
            marker.Colour = weather == WeatherType.Snow ? Ball.MarkerColourOnSnow : Ball.MarkerColourOnGrass;
        }
    }

    void EmitTrail(Vector3 position, Vector3 velocity)
    {
        for (pendingDrops += Time.Delta * 40; pendingDrops >= 1; pendingDrops--)
        {
            EmitDrops(position, 1, velocity, .6f);
        }
    }

    void EmitDrops(Vector3 position, int count, Vector3 velocity, float strength)
    {
        bool snow = Scenery.Weather.StadionWeather == WeatherType.Snow;
        for (int i = 0; i < count; i++)
        {
            float round = i * 2.4f + (float)Time.Now * 7;
            var away =
                new Vector3(Maths.Cos(round), 1.3f + i % 4 * .35f, Maths.Sin(round)) * (1.8f + i % 3 * .7f) * strength;
            spray.Emit(
                position.WithY(.08f),
                away + velocity.Flat() * .22f,
                snow ? .22f : .13f,
                snow ? snowColour : waterColour
            );
        }
        spray.Play();
    }
}
