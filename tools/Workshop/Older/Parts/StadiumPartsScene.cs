/*
 * Lets the ball scene build itself completely, then adds the older parts near the goal at positive
 * X. Build hands the ball, the replaced net and the particle grid to an instance of this
 * component. That instance compares the ball with the goal line in every update, and at each
 * crossing it starts the net's movement and plays one particle effect at the ball.
 */
using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// Development scene that adds older parts of the stadium to <see cref="BallScene"/>: the older net, a crowd of particles
/// with camera flashes, a sign that faces the camera, and a particle where the ball crosses the goal line.
/// </summary>
sealed class StadiumPartsScene : Component
{
    const int SpectatorCount = 8;

    public required Ball ball;
    public required ZadnaSiet_old net;
    public required ParticleGrid goalParticles;

    /// <summary>
    /// Side of the line at the previous update. Comparing it with the current side makes a crossing
    /// count once, not in each frame that the ball spends behind the line.
    /// </summary>
    bool wasBallBehindGoalLine;

    public static SceneObject NewSign(string key, Vector3 position)
    {
        var sign = new SceneObject("Sign");
        sign.Transform.Position = position;
        // The inner Add runs first and returns the world text, so the text already belongs to the
        // sign when the localizing component receives it.
        sign.Add(new LocalizedTextMesh { text = sign.Add(new WorldText { Height = 2 }), localizationKey = key });
        return sign;
    }

    protected override void OnUpdate()
    {
        // Only X is compared, so the height and the sideways position of the ball play no part.
        bool isBehindLine = ball.Position.X > PitchDimensions.HalfLength;
        if (isBehindLine && !wasBallBehindGoalLine)
        {
            net.AfterGoal();
            goalParticles.PlayParticles(ball.Position, Vector2.One);
        }
        // Stored on every update, also when the ball comes back, which arms the check for the next
        // crossing.
        wasBallBehindGoalLine = isBehindLine;
    }

    [DevelopmentScene("older stadium parts")]
    static IEnumerator<Wait> Build(Scene scene)
    {
        // Passes on each wait of the ball scene. The code after the loop looks up the ball and the
        // stadium, so it must not run before that build has ended.
        for (var yard = BallScene.Build(scene); yard.MoveNext(); )
        {
            yield return yard.Current;
        }
        AddCrowd();
        NewSign("match_home", new(PitchDimensions.HalfLength - 8, 3, 16)).Add<LookAtCamera>();
        var grain = new SceneObject("Grain");
        var stars = grain.Add(
            new ParticleSystem
            {
                LifetimeSeconds = 2,
                StartColour = Colour.White,
                Texture = ParticleTextures.Star,
            }
        );
        grain.Add(
            new StadiumPartsScene
            {
                ball = scene.Find<Ball>()!,
                net = ReplaceNet(scene.Find<Stadium>()!.rightSide.Branka.ZadnaSiet),
                goalParticles = grain.Add(new ParticleGrid { ps = stars }),
            }
        );
    }

    static ZadnaSiet_old ReplaceNet(ZadnaSiet currentNet)
    {
        // The older net takes over the material, goal and offset of the current one, so it deforms
        // the same mesh from the same reference point.
        var net = new ZadnaSiet_old
        {
            _mat = currentNet._mat,
            goal = currentNet.goal,
            offSet = currentNet.offSet,
        };
        // Without its material the current net can no longer write to it, which leaves the older
        // net as the one that sets the ball position.
        currentNet._mat = null;
        return currentNet.Object.Add(net);
    }

    static void AddCrowd()
    {
        var stand = new SceneObject("Stand");
        stand.Transform.Position = new(PitchDimensions.HalfLength - 10, 7, 46);
        var places = new SceneObject("Places", stand.Transform);
        for (int i = 0; i < SpectatorCount; i++)
        {
            var place = new SceneObject("Place", places.Transform);
            // With 8 spectators, i - 4 runs from -4 to 3, so the centres lie at X -24, -18 and so
            // on up to 18. The colliders are disabled and serve as position data for the crowd.
            place.Add(new BoxCollider { Center = new(6 * (i - SpectatorCount / 2), 0, 0), Enabled = false });
        }
        stand.Add(
            new ParticleSystem
            {
                StartColour = new(220, 50, 50),
                Texture = ParticleTextures.Dot,
                SizeOverLifetime = .3f,
            }
        );
        stand.Add(new Crowd2 { crowdMeshContainer = places.Transform });

        // A child of the stand, so the flashes keep their place relative to the crowd if the stand
        // is moved.
        var flash = new SceneObject("Flash", stand.Transform);
        flash.Add(
            new ParticleSystem
            {
                Duration = .1f,
                BurstCount = 1,
                LifetimeSeconds = .2f,
                StartSpeed = 0,
                StartSize = 3,
                IsAdditive = true,
                Texture = ParticleTextures.Star,
            }
        );
        flash.Add(new FlashParticle { mainRect = new(48, 20) });
    }
}
