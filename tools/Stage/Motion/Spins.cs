namespace Strikora.Stage;

/// <summary>Finds players who turn round too fast, or turn while they lie on the ground.</summary>
sealed class Spins : PitchJudge
{
    /// <summary>Degrees per frame from which a turn is too fast: half a turn in a quarter of a second.</summary>
    const float Limit = 12;

    /// <summary>
    /// Degrees that a player may turn after lying down, since the fall may still swing the body a little.
    /// </summary>
    const float LyingLimit = 45;

    /// <summary>Height of the hips in units below which a player lies on the ground.</summary>
    const float Lies = .4f * Sheet.UnitsPerMetre;

    /// <summary>Parts of the names of animation states in which a player is meant to turn fast.</summary>
    static readonly string[] whirls =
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
    readonly Dictionary<Man, float> turned = [];

    public override string Kind => "spins";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            if (man.Frames < 3 || seen.IsCut || !Footage.Shows(man.Place.Now))
            {
                turned.Remove(man);
                continue;
            }
            WatchLying(man, seen);
            float turn = MathF.Abs(Maths.DeltaAngle(man.FacingBefore, man.Facing));
            if (turn >= Limit && !whirls.Any(man.Doing.Contains) && Begins(man, seen))
            {
                Tell(seen, man.Place.Now, turn, $"{man.Name} turns {turn:0}° in a frame, {man.Doing}");
            }
        }
    }

    /// <summary>Checks lying players, except for those who slide, since they still steer to the ball.</summary>
    void WatchLying(Man man, Footage seen)
    {
        if (man.Joint(man.Hips).Y > Lies || man.Doing.Contains("slide"))
        {
            turned.Remove(man);
            return;
        }
        float before = turned.GetValueOrDefault(man);
        float now = before + Maths.DeltaAngle(man.HeadingBefore, man.Heading);
        turned[man] = now;
        if (MathF.Abs(before) < LyingLimit && MathF.Abs(now) >= LyingLimit)
        {
            Tell(
                seen,
                man.Place.Now,
                MathF.Abs(now),
                $"{man.Name} turns by {now:0}° while lying on the ground, {man.Doing}"
            );
        }
    }
}
