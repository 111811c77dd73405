namespace Strikora.Stage;

/// <summary>Finds moments in which the camera starts, stops or turns too abruptly.</summary>
sealed class CameraJerkDetector : PitchDetector
{
    /// <summary>
    /// Limit for sudden changes of the camera's speed, in units per frame. Even a camera that follows the fastest ball stays
    /// below it.
    /// </summary>
    const float MaxSpeedChange = .25f;

    /// <summary>Limit for sudden changes of the camera's rotation, in degrees per frame.</summary>
    const float MaxTurnChangeDegrees = 1;

    float lastTurnDegrees;

    public override string FindingKind => "camera-jerks";

    public override void Watch(PitchHistory seen)
    {
        float turn = PitchHistory.DegreesBetween(seen.CameraRotation, seen.LastCameraRotation);
        float swing = MathF.Abs(turn - lastTurnDegrees);
        float turnWas = lastTurnDegrees;
        lastTurnDegrees = seen.IsCutNow ? 0 : turn;
        if (seen.FramesSinceCut < 3)
        {
            return;
        }
        float jerk = seen.CameraPosition.Jerk;
        if (jerk > MaxSpeedChange && IsNew("way", seen))
        {
            var (now, before) = (seen.CameraPosition.Step.Length(), seen.CameraPosition.LastStep.Length());
            Report(seen, null, jerk, $"the camera moves {now:0.00} units in a frame, after {before:0.00}");
        }
        else if (swing > MaxTurnChangeDegrees && IsNew("turn", seen))
        {
            Report(seen, null, swing, $"the camera turns by {turn:0.0}° in a frame, after {turnWas:0.0}°");
        }
    }
}
