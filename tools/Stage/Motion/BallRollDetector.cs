namespace Strikora.Stage;

/// <summary>Finds times in which the ball on the grass rotates faster or slower than its movement requires.</summary>
sealed class BallRollDetector : PitchDetector
{
    /// <summary>Tolerated difference, as a fraction of the rotation that fits the ball's movement.</summary>
    const float MaxRotationDifference = .25f;

    /// <summary>Frames for which the difference must last to be visible.</summary>
    const int MinWrongFrames = 20;

    /// <summary>Lowest speed in units per frame at which the ball's rotation can be seen.</summary>
    const float MinSpeed = .08f;
    const float MaxSpeed = .6f;

    int wrongFrames;
    float rotationRatioSum;

    public override string FindingKind => "rolls";

    public override void Watch(PitchHistory seen)
    {
        float way = seen.Ball.Step.Length();
        bool rolls = seen.Ball.Now.Y < 1.2f * PitchDimensions.VisibleBallRadius && way is > MinSpeed and < MaxSpeed;
        float turn = PitchHistory.DegreesBetween(seen.BallRotation, seen.LastBallRotation) * Maths.ToRadians;
        float ratio = rolls ? turn * PitchDimensions.VisibleBallRadius / way : 1;
        if (rolls && !seen.IsCutNow && MathF.Abs(ratio - 1) > MaxRotationDifference)
        {
            wrongFrames++;
            rotationRatioSum += ratio;
            return;
        }
        if (wrongFrames >= MinWrongFrames)
        {
            float mean = rotationRatioSum / wrongFrames;
            Report(
                seen,
                seen.Ball.Now,
                MathF.Abs(mean - 1),
                $"the ball rotates {mean:0.00} times as fast as it rolls",
                wrongFrames
            );
        }
        (wrongFrames, rotationRatioSum) = (0, 0);
    }
}
