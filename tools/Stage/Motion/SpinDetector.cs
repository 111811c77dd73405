namespace Strikora.Stage;

/// <summary>Finds players who turn round too fast, or turn while they lie on the ground.</summary>
sealed class SpinDetector : PitchDetector
{
    /// <summary>Degrees per frame from which a turn is too fast: half a turn in a quarter of a second.</summary>
    const float MaxTurnDegrees = 12;

    /// <summary>
    /// Degrees that a player may turn after lying down, since the fall may still swing the body a little.
    /// </summary>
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

    /// <summary>Degrees that each lying player has turned since lying down.</summary>
    readonly Dictionary<TrackedPlayer, float> lyingTurns = [];

    public override string Kind => "spins";

    public override void Watch(PitchHistory seen)
    {
        foreach (var man in seen.Players)
        {
            if (man.TrackedFrames < 3 || seen.IsCut || !PitchHistory.IsInPicture(man.Position.Now))
            {
                lyingTurns.Remove(man);
                continue;
            }
            CheckLying(man, seen);
            float turn = MathF.Abs(Maths.DeltaAngle(man.LastFacing, man.Facing));
            if (turn >= MaxTurnDegrees && !fastTurningStates.Any(man.StateNames.Contains) && IsNew(man, seen))
            {
                Report(seen, man.Position.Now, turn, $"{man.Name} turns {turn:0}° in a frame, {man.StateNames}");
            }
        }
    }

    /// <summary>Checks lying players, except for those who slide, since they still steer to the ball.</summary>
    void CheckLying(TrackedPlayer man, PitchHistory seen)
    {
        if (man.Joint(man.HipJoint).Y > MaxLyingHipHeight || man.StateNames.Contains("slide"))
        {
            lyingTurns.Remove(man);
            return;
        }
        float before = lyingTurns.GetValueOrDefault(man);
        float now = before + Maths.DeltaAngle(man.LastHeading, man.Heading);
        lyingTurns[man] = now;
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
