namespace Strikora.Stage;

/// <summary>The camera starts, stops or swings at once, as no arm could move it.</summary>
sealed class CameraJerks : PitchJudge
{
    /// <summary>By how much its step changes more than in the frame before. It follows the quickest ball more gently.</summary>
    const float Limit = .25f;

    /// <summary>Likewise in degrees.</summary>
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
            Tell(seen, null, jerk, $"the camera goes {now:0.00} units a frame after {before:0.00}");
        }
        else if (swing > TurnLimit && Begins("turn", seen))
        {
            Tell(seen, null, swing, $"the camera turns by {turn:0.0}° a frame after {turnWas:0.0}°");
        }
    }
}
