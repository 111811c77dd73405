namespace Strikora.Stage;

/// <summary>Finds players who turn round too fast, or turn while they lie on the ground.</summary>
sealed class SpinDetector : PitchDetector
{
    /// <summary>Degrees per frame from which a turn is too fast: half a turn in a quarter of a second.</summary>
    const float MaxTurnDegrees = 12;

    /// <summary>Degrees that a player may turn after lying down, since the fall may still swing the body a little.</summary>
    const float MaxLyingTurnDegrees = 45;

    /// <summary>Height of the hips in units below which a player lies on the ground.</summary>
    const float MaxLyingHipHeight = .4f * PitchDimensions.UnitsPerMetre;

    /// <summary>Parts of the names of animation states in which a player is meant to turn fast.</summary>
    static readonly string[] fastTurningStates =
    [
        "vartenka",
        "prekop_180",
        "finta",
        "prehadzovacka",
        "fall",
        "stagger",
        "slide",
        "catch",
        "cheer",
    ];

    readonly Dictionary<TrackedPlayer, float> lyingTurnDegrees = [];

    public override string FindingKind => "spins";

    public override void Watch(PitchHistory seen)
    {
        foreach (var man in seen.Players)
        {
            if (man.TrackedFrames < 3 || seen.IsCutNow || !PitchHistory.IsInPicture(man.Position.Now))
            {
                lyingTurnDegrees.Remove(man);
                continue;
            }
            CheckLying(man, seen);
            float turn = MathF.Abs(Maths.DeltaAngle(man.LastHipYawDegrees, man.HipYawDegrees));
            if (turn >= MaxTurnDegrees && !fastTurningStates.Any(man.StateNames.Contains) && IsNew(man, seen))
            {
                Report(seen, man.Position.Now, turn, $"{man.Name} turns {turn:0}° in a frame, {man.StateNames}");
            }
        }
    }

    /// <summary>Checks lying players, except for those who slide, since they still steer to the ball.</summary>
    void CheckLying(TrackedPlayer man, PitchHistory seen)
    {
        if (man.JointPosition(man.HipJoint).Y > MaxLyingHipHeight || man.StateNames.Contains("slide"))
        {
            lyingTurnDegrees.Remove(man);
            return;
        }
        float before = lyingTurnDegrees.GetValueOrDefault(man);
        float now = before + Maths.DeltaAngle(man.LastHeading, man.Heading);
        lyingTurnDegrees[man] = now;
        if (MathF.Abs(before) < MaxLyingTurnDegrees && MathF.Abs(now) >= MaxLyingTurnDegrees)
        {
            Report(
                seen,
                man.Position.Now,
                MathF.Abs(now),
                $"{man.Name} turns by {now:0}° while lying on the ground, {man.StateNames}"
            );
        }
    }
}
