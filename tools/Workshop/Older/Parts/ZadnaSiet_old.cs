/*
 * Deforms the net by writing the ball's position, relative to the goal, into material properties.
 * AfterGoal lets the net follow the ball for a short time. A coroutine then freezes the imprint,
 * and OnUpdate fades it to zero before Default restores the resting state.
 */
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Zadná sieť (back of the net): the older goal net, which follows the ball at once and comes to rest without ripples.
/// </summary>
public sealed class ZadnaSiet_old : Component
{
    const string BallPositionProperty = "_BallPosition";
    const string HitPositionProperty = "_HitPosition";
    const string Moving = "_MoveNet";
    const float SettleDelaySeconds = .15f;
    /// <summary>
    /// Share of the imprint lost per second: the timer falls from 1 to 0 in a third of a second.
    /// </summary>
    const float SettleRate = 3;

    public Material? _mat;
    public required Transform goal;
    public Vector3 offSet = new(5, 0, 0);
    public bool leftSide;

    Transform? ball;
    Vector3 actualPos;
    /// <summary>
    /// While true, the net ignores the ball; it either rests or fades, depending on the timer.
    /// </summary>
    bool block = true;
    float timer;

    protected override void OnStart() => Default();

    public void AfterGoal()
    {
        block = false;
        _mat?.SetFloat(Moving, 1);
        Run(SetBackWeb());
    }

    IEnumerator<Wait> SetBackWeb()
    {
        yield return Wait.Seconds(SettleDelaySeconds);
        block = true;
        // Reads back the position last written, so the fade starts from the visible shape. Without
        // a material it starts from zero.
        var imprint = _mat?.GetVector(BallPositionProperty) ?? default;
        actualPos = new(imprint.X, imprint.Y, imprint.Z);
        timer = 1;
    }

    public void Default()
    {
        block = true;
        actualPos = Vector3.Zero;
        _mat?.SetVector(BallPositionProperty, Vector3.Zero);
        _mat?.SetFloat(Moving, 0);
    }

    protected override void OnUpdate()
    {
        ball = ball.IfAlive() ?? Ball.Instance?.Transform;
        if (ball == null)
        {
            return;
        }
        if (!block)
        {
            actualPos = ball.Position - goal.Position + offSet;
            // A ball on the pitch side leaves no imprint. For a right-hand goal at X 50 with
            // offset 5, a ball at 44 gives -1 and is reset, while one at 47 gives 2 and is kept.
            if (leftSide ? actualPos.X > 0 : actualPos.X < 0)
            {
                actualPos = Vector3.Zero;
            }
            _mat?.SetVector(BallPositionProperty, actualPos);
            _mat?.SetVector(HitPositionProperty, actualPos);
        }
        else if (timer > 0)
        {
            // Clamped to exactly 0, so the equality test below succeeds and Default runs once.
            timer = MathF.Max(0, timer - SettleRate * Time.Delta);
            _mat?.SetVector(BallPositionProperty, Maths.Lerp(Vector3.Zero, actualPos, timer));
            if (timer == 0)
            {
                Default();
            }
        }
    }
}
