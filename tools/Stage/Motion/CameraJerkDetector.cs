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

    public override void Watch(PitchHistory history)
    {
        float turn = PitchHistory.DegreesBetween(history.CameraRotation, history.LastCameraRotation);
        float swing = MathF.Abs(turn - lastTurnDegrees);
        float turnWas = lastTurnDegrees;
        lastTurnDegrees = history.IsCutNow ? 0 : turn;
        if (history.FramesSinceCut < 3)
        {
            return;
        }
        float jerk = history.CameraPosition.Jerk;
        if (jerk > MaxSpeedChange && IsNew("way", history))
        {
            var (now, before) = (history.CameraPosition.Step.Length(), history.CameraPosition.LastStep.Length());
            Report(history, null, jerk, $"the camera moves {now:0.00} units in a frame, after {before:0.00}");
        }
        else if (swing > MaxTurnChangeDegrees && IsNew("turn", history))
        {
            Report(history, null, swing, $"the camera turns by {turn:0.0}° in a frame, after {turnWas:0.0}°");
        }
    }
}
