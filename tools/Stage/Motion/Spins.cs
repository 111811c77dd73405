namespace Strikora.Stage;

/// <summary>Somebody snaps round.</summary>
sealed class Spins : PitchJudge
{
    /// <summary>In degrees a frame: a half turn in a quarter of a second, which only dancers can do.</summary>
    const float Limit = 12;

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

    public override string Kind => "spins";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            float turn = MathF.Abs(Maths.DeltaAngle(man.FacingBefore, man.Facing));
            if (
                turn < Limit
                || man.Frames < 3
                || seen.IsCut
                || whirls.Any(man.Doing.Contains)
                || !Footage.Shows(man.Place.Now)
            )
            {
                continue;
            }
            if (Begins(man, seen))
            {
                Tell(seen, man.Place.Now, turn, $"{man.Name} turns {turn:0}° in a frame, {man.Doing}");
            }
        }
    }
}
