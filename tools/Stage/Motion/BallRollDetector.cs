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
    float relativeRotationSum;

    public override string FindingKind => "rolls";

    public override void Watch(PitchHistory history)
    {
        float way = history.Ball.Step.Length();
        bool rolls = history.Ball.Now.Y < 1.2f * PitchDimensions.VisibleBallRadius && way is > MinSpeed and < MaxSpeed;
        float turn = PitchHistory.DegreesBetween(history.BallRotation, history.LastBallRotation) * Maths.ToRadians;
        float ratio = rolls ? turn * PitchDimensions.VisibleBallRadius / way : 1;
        if (rolls && !history.IsCutNow && MathF.Abs(ratio - 1) > MaxRotationDifference)
        {
            wrongFrames++;
            relativeRotationSum += ratio;
            return;
        }
        if (wrongFrames >= MinWrongFrames)
        {
            float mean = relativeRotationSum / wrongFrames;
            Report(
                history,
                history.Ball.Now,
                MathF.Abs(mean - 1),
                $"the ball rotates {mean:0.00} times as fast as it rolls",
                wrongFrames
            );
        }
        (wrongFrames, relativeRotationSum) = (0, 0);
    }
}
