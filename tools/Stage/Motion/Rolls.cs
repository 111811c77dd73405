namespace Strikora.Stage;

/// <summary>The ball on the grass turns more quickly or more slowly than it rolls.</summary>
sealed class Rolls : PitchJudge
{
    /// <summary>As a share of the turn that its way asks for.</summary>
    const float Limit = .25f;

    /// <summary>It is seen when it lasts.</summary>
    const int Lasts = 20;

    /// <summary>In units a frame. A slower ball shows nothing, and of a quicker one nobody sees how it turns.</summary>
    const float Slowest = .08f;
    const float Quickest = .6f;

    int frames;
    float sum;

    public override string Kind => "rolls";

    public override void Watch(Footage seen)
    {
        float way = seen.Ball.Step.Length();
        bool rolls = seen.Ball.Now.Y < 1.2f * Sheet.BallDrawnRadius && way is > Slowest and < Quickest;
        float turn = Footage.Degrees(seen.BallTurn, seen.BallTurnBefore) * Maths.ToRadians;
        float ratio = rolls ? turn * Sheet.BallDrawnRadius / way : 1;
        if (rolls && !seen.IsCut && MathF.Abs(ratio - 1) > Limit)
        {
            frames++;
            sum += ratio;
            return;
        }
        if (frames >= Lasts)
        {
            float mean = sum / frames;
            Tell(
                seen,
                seen.Ball.Now,
                MathF.Abs(mean - 1),
                $"the ball turns {mean:0.00} times as far as it rolls",
                frames
            );
        }
        (frames, sum) = (0, 0);
    }
}
