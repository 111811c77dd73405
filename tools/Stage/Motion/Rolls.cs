namespace Strikora.Stage;

/// <summary>Finds times in which the ball on the grass rotates faster or slower than it rolls.</summary>
sealed class Rolls : PitchJudge
{
    /// <summary>Tolerated difference, as a fraction of the rotation that fits the ball's movement.</summary>
    const float Limit = .25f;

    /// <summary>Frames for which the difference must last to be visible.</summary>
    const int Lasts = 20;

    /// <summary>Speeds in units per frame between which the ball's rotation can be seen.</summary>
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
                $"the ball rotates {mean:0.00} times as fast as it rolls",
                frames
            );
        }
        (frames, sum) = (0, 0);
    }
}
