using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Zadná sieť (back of the net): the older goal net, which follows the ball at once and comes to rest without ripples.
/// </summary>
public sealed class ZadnaSiet_old : Component
{
    const string Imprint = "_BallPosition";
    const string Hit = "_HitPosition";
    const string Moving = "_MoveNet";
    const float TimeToSettle = .15f;
    const float SettleRate = 3;

    public Material? _mat;
    public required Transform goal;
    public Vector3 offSet = new(5, 0, 0);
    public bool leftSide;

    Transform? ball;
    Vector3 actualPos;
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
        yield return Wait.Seconds(TimeToSettle);
        block = true;
        var imprint = _mat?.GetVector(Imprint) ?? default;
        actualPos = new(imprint.X, imprint.Y, imprint.Z);
        timer = 1;
    }

    public void Default()
    {
        block = true;
        actualPos = Vector3.Zero;
        _mat?.SetVector(Imprint, Vector3.Zero);
        _mat?.SetFloat(Moving, 0);
    }

    protected override void OnUpdate()
    {
        ball = ball.Alive() ?? Ball.Instance?.Transform;
        if (ball == null)
        {
            return;
        }
        if (!block)
        {
            actualPos = ball.Position - goal.Position + offSet;
            if (leftSide ? actualPos.X > 0 : actualPos.X < 0)
            {
                actualPos = Vector3.Zero;
            }
            _mat?.SetVector(Imprint, actualPos);
            _mat?.SetVector(Hit, actualPos);
        }
        else if (timer > 0)
        {
            timer = MathF.Max(0, timer - SettleRate * Time.Delta);
            _mat?.SetVector(Imprint, Maths.Lerp(Vector3.Zero, actualPos, timer));
            if (timer == 0)
            {
                Default();
            }
        }
    }
}
