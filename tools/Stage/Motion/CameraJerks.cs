namespace Strikora.Stage;

/// <summary>The camera starts, stops or swings at once, as no arm could move it.</summary>
sealed class CameraJerks : Judge
{
    /// <summary>The change of its step from one frame to the next.</summary>
    const float Limit = .25f;

    /// <summary>Likewise in degrees.</summary>
    const float TurnLimit = 1;

    float turnBefore;

    public override string Kind => "camera-jerks";

    public override void Watch(Footage seen)
    {
        float turn = Footage.Degrees(seen.EyeTurn, seen.EyeTurnBefore);
        float swing = MathF.Abs(turn - turnBefore);
        turnBefore = seen.IsCut ? 0 : turn;
        if (seen.IsCut || seen.WasCut)
        {
            return;
        }
        float jerk = Vector3.Distance(seen.Eye.Step, seen.Eye.LastStep);
        if (jerk > Limit)
        {
            Tell(seen, seen.Ball.Now, jerk, FormattableString.Invariant($"the camera goes {seen.Eye.Step.Length():0.00} units a frame after {seen.Eye.LastStep.Length():0.00}"));
        }
        else if (swing > TurnLimit)
        {
            Tell(seen, seen.Ball.Now, swing, FormattableString.Invariant($"the camera swings by {turn:0.0}° after {turn - swing:0.0}°"));
        }
    }
}
