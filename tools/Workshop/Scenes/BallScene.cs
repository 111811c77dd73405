/*
 * Lets one component be both the player's controls and the camera. Build waits for the stadium,
 * creates the ball and hands it to the component, which adds a camera to its own object. Each
 * frame the keys change the aim or kick the ball, and the camera then follows in the late update.
 */
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// A stadium and a ball to kick. Left and right aim; up and down change the elevation. J passes, K shoots at the goal, L
/// kicks with full power, and Enter puts the ball back.
/// </summary>
sealed class BallScene : Component
{
    public Ball ball = null!;
    float yaw;
    float elevationDegrees = 12;
    Vector3 cameraTarget;

    [DevelopmentScene("ball")]
    internal static IEnumerator<Wait> Build(Scene scene)
    {
        var ground = StadiumScene.BuildBowl(scene);
        while (ground.MoveNext())
        {
            yield return ground.Current;
        }
        var ball = BallTemplate.Template.Create<Ball>();
        new SceneObject("Eye").Add(new BallScene { ball = ball });
    }

    protected override void OnWake() => Object.Add(new Camera { IsMain = true, FieldOfView = 45 });

    protected override void OnStart() => ResetBall();

    void ResetBall()
    {
        ball.GiveTo(null);
        ball.SetPosition(new(78, 0, 4), true);
        cameraTarget = ball.Position;
    }

    protected override void OnUpdate()
    {
        yaw += Input.Axis("Horizontal") * Time.Delta * 40;
        // The elevation changes by 20 degrees per second within 1 to 60, and only the full-power
        // kick uses it.
        elevationDegrees = Math.Clamp(elevationDegrees + Input.Axis("Vertical") * Time.Delta * 20, 1, 60);
        if (Input.Pressed(Key.Enter))
        {
            ResetBall();
        }
        if (Input.Pressed(Key.J))
        {
            ball.PassTo(
                ball.Position + Vector3.Transform(Vector3.UnitX * 25, Maths.Yaw(yaw)),
                .85f,
                isThrow: false,
                updateMarker: true,
                updateStats: false
            );
        }
        if (Input.Pressed(Key.K))
        {
            // This shot ignores the aim: it goes to height 1 on the goal line, at a random point
            // up to 8 units to either side of the middle.
            ball.ShootTo(new(PitchDimensions.HalfLength, 1, GameRandom.Range(-8f, 8f)), .75f);
        }
        if (Input.Pressed(Key.L))
        {
            ball.PenaltyShoot(new(yaw, elevationDegrees), 1, left: false);
        }
    }

    protected override void OnLateUpdate()
    {
        // Closes a share of the gap each frame, about 1/15 at 60 frames per second, so the view
        // glides after a fast ball.
        cameraTarget = Maths.Lerp(cameraTarget, ball.Position, Time.Delta * 4);
        Transform.Position = cameraTarget.Flat() + new Vector3(-13, 7, -12);
        Transform.Rotation = Maths.Look(cameraTarget.Flat() + new Vector3(6, 2, 0) - Transform.Position);
    }
}
