using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>What lies on the grass under the ball, its shadow or the ring around it, is seen beside it.</summary>
sealed class BallMarks : PitchJudge
{
    /// <summary>A third of the ball's width. Less can't be seen.</summary>
    const float Limit = .2f;

    readonly List<SpriteRenderer> marks = [];
    Ball? ball;

    /// <summary>For so many frames one has lain beside the ball, at most so far from it.</summary>
    int frames;
    float farthest;

    public override string Kind => "ball-marks";

    public override void Watch(Footage seen)
    {
        FindMarks();
        float apart = Footage.Shows(seen.Ball.Now) ? Apart(seen.Ball.Now) : 0;
        if (apart > Limit)
        {
            frames++;
            farthest = MathF.Max(farthest, apart);
            return;
        }
        if (frames > 0)
        {
            float seconds = frames * GameDriver.FrameSeconds;
            Tell(
                seen,
                seen.Ball.Before,
                farthest,
                $"its shadow or ring lies {Length(farthest)} beside the ball for {seconds:0.00} s",
                frames
            );
        }
        (frames, farthest) = (0, 0);
    }

    void FindMarks()
    {
        if (ball.Alive() == Ball.Instance)
        {
            return;
        }
        ball = Ball.Instance;
        marks.Clear();
        marks.AddRange(World.FindAll<FollowShadowBall>().Select(shadow => shadow.Get<SpriteRenderer>()!));
        if (ball?.koliesko?.Get<SpriteRenderer>() is { } ring)
        {
            marks.Add(ring);
        }
    }

    float Apart(Vector3 place) =>
        marks
            .Where(mark => mark.IsActiveAndEnabled)
            .Select(mark => (mark.Transform.Position - place).Flat().Length())
            .DefaultIfEmpty()
            .Max();
}
