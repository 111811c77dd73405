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

    public override void Watch(PitchHistory history)
    {
        foreach (var man in history.Players)
        {
            if (man.TrackedFrames < 3 || history.IsCutNow || !PitchHistory.IsInPicture(man.Position.Now))
            {
                lyingTurnDegrees.Remove(man);
                continue;
            }
            CheckLying(man, history);
            float turn = MathF.Abs(Maths.DeltaAngle(man.LastHipYawDegrees, man.HipYawDegrees));
            if (turn >= MaxTurnDegrees && !fastTurningStates.Any(man.StateNames.Contains) && IsNew(man, history))
            {
                Report(history, man.Position.Now, turn, $"{man.Name} turns {turn:0}° in a frame, {man.StateNames}");
            }
        }
    }

    /// <summary>Checks lying players, except for those who slide, since they still steer to the ball.</summary>
    void CheckLying(TrackedPlayer player, PitchHistory history)
    {
        if (player.JointPosition(player.HipJoint).Y > MaxLyingHipHeight || player.StateNames.Contains("slide"))
        {
            lyingTurnDegrees.Remove(player);
            return;
        }
        float before = lyingTurnDegrees.GetValueOrDefault(player);
        float now = before + Maths.DeltaAngle(player.LastHeading, player.Heading);
        lyingTurnDegrees[player] = now;
        if (MathF.Abs(before) < MaxLyingTurnDegrees && MathF.Abs(now) >= MaxLyingTurnDegrees)
        {
            Report(
                history,
                player.Position.Now,
                MathF.Abs(now),
                $"{player.Name} turns by {now:0}° while lying on the ground, {player.StateNames}"
            );
        }
    }
}
