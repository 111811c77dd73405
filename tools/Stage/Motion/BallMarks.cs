using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Finds moments in which the ball's shadow or the ring around the ball isn't under the ball.</summary>
sealed class BallMarks : PitchJudge
{
    /// <summary>Distance in units from which the difference is visible: a third of the ball's width.</summary>
    const float Limit = .2f;

    readonly List<SpriteRenderer> marks = [];
    Ball? ball;

    /// <summary>Frames for which a mark has been beside the ball, and its largest distance in units.</summary>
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
                $"the shadow or ring of the ball lies {Length(farthest)} beside it for {seconds:0.00} s",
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
