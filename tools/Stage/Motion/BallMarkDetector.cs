using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Finds moments in which the ball's shadow or the ring around the ball isn't under the ball.</summary>
sealed class BallMarkDetector : PitchDetector
{
    /// <summary>Distance in units from which a mark is visibly beside the ball: a third of the ball's width.</summary>
    const float MaxMarkOffset = .2f;

    readonly List<SpriteRenderer> marks = [];
    Ball? ball;

    /// <summary>Frames for which a mark has been beside the ball.</summary>
    int offsetFrames;
    float largestOffset;

    public override string FindingKind => "ball-marks";

    public override void Watch(PitchHistory history)
    {
        FindMarks();
        float apart = PitchHistory.IsInPicture(history.Ball.Now) ? MeasureLargestMarkOffset(history.Ball.Now) : 0;
        if (apart > MaxMarkOffset)
        {
            offsetFrames++;
            largestOffset = MathF.Max(largestOffset, apart);
            return;
        }
        if (offsetFrames > 0)
        {
            float seconds = offsetFrames * GameDriver.FrameSeconds;
            Report(
                history,
                history.Ball.Last,
                largestOffset,
                $"the shadow or ring of the ball lies {FormatCentimetres(largestOffset)} beside it for {seconds:0.00} s",
                offsetFrames
            );
        }
        (offsetFrames, largestOffset) = (0, 0);
    }

    void FindMarks()
    {
        if (ball.IfAlive() == Ball.Instance)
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

    float MeasureLargestMarkOffset(Vector3 ballPosition) =>
        marks
            .Where(mark => mark.IsActiveAndEnabled)
            .Select(mark => (mark.Transform.Position - ballPosition).Flat().Length())
            .DefaultIfEmpty()
            .Max();
}
