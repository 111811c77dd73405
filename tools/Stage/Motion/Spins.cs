namespace Strikora.Stage;

/// <summary>Somebody snaps round, or turns flat on the ground.</summary>
sealed class Spins : PitchJudge
{
    /// <summary>In degrees a frame: a half turn in a quarter of a second, which only dancers can do.</summary>
    const float Limit = 12;

    /// <summary>In degrees, from when he has come to lie: his fall may still swing him a little.</summary>
    const float LyingLimit = 45;

    /// <summary>In units above the grass: his hips are lower only when he lies.</summary>
    const float Lies = .4f * Sheet.UnitsPerMetre;

    /// <summary>Whoever does these is whirled round, and is meant to be.</summary>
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

    /// <summary>How far everybody who lies has turned since.</summary>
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

    /// <summary>Whoever slides still steers to the ball.</summary>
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
            Tell(seen, man.Place.Now, MathF.Abs(now), $"{man.Name} turns by {now:0}° as he lies, {man.Doing}");
        }
    }
}
