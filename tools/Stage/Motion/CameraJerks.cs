namespace Strikora.Stage;

/// <summary>Finds moments in which the camera starts, stops or turns too abruptly.</summary>
sealed class CameraJerks : PitchJudge
{
    /// <summary>
    /// Limit for sudden changes of the camera's speed, in units per frame. Following even the fastest ball stays below
    /// it.
    /// </summary>
    const float Limit = .25f;

    /// <summary>Limit for sudden changes of the camera's rotation, in degrees per frame.</summary>
    const float TurnLimit = 1;

    float turnBefore;

    public override string Kind => "camera-jerks";

    public override void Watch(Footage seen)
    {
        float turn = Footage.Degrees(seen.EyeTurn, seen.EyeTurnBefore);
        float swing = MathF.Abs(turn - turnBefore);
        float turnWas = turnBefore;
        turnBefore = seen.IsCut ? 0 : turn;
        if (seen.SinceCut < 3)
        {
            return;
        }
        float jerk = seen.Eye.Jerk;
        if (jerk > Limit && Begins("way", seen))
        {
            var (now, before) = (seen.Eye.Step.Length(), seen.Eye.LastStep.Length());
            Tell(seen, null, jerk, $"the camera moves {now:0.00} units in a frame, after {before:0.00}");
        }
        else if (swing > TurnLimit && Begins("turn", seen))
        {
            Tell(seen, null, swing, $"the camera turns by {turn:0.0}° in a frame, after {turnWas:0.0}°");
        }
    }
}
