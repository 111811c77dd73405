namespace Strikora.Stage;

/// <summary>The ball leaves by somebody who doesn't touch it.</summary>
sealed class Misses : PitchJudge
{
    /// <summary>A hand's breadth.</summary>
    const float Limit = .3f;

    /// <summary>A tackler wins the ball within this distance.</summary>
    const float TackleReach = 5;

    BallOwner? owner;

    public override string Kind => "misses";

    public override void Watch(Footage seen)
    {
        var now = Ball.Instance?.Owner;
        if (now is null && owner is SoccerPlayer kicker && seen.HasPast && !seen.IsCut && !seen.WasCut)
        {
            JudgeTouch(seen, kicker);
        }
        owner = now;
    }

    void JudgeTouch(Footage seen, SoccerPlayer kicker)
    {
        var toucher = seen.Men.FirstOrDefault(man => man.Player == kicker);
        if (kicker.State is not (PlayerState.Passing or PlayerState.Shooting))
        {
            toucher =
                seen.Men.Where(man =>
                        (man.Doing.Contains("tackle") || man.Doing.Contains("slide"))
                        && man.Player.ParentTeam != kicker.ParentTeam
                        && Vector3.Distance(man.Place.Now, seen.Ball.Before) < TackleReach
                    )
                    .MinBy(man => Vector3.Distance(man.Place.Now, seen.Ball.Before))
                ?? toucher;
        }
        if (toucher is null || !Footage.Shows(seen.Ball.Before))
        {
            return;
        }
        var (gap, limb) = toucher.GapTo(seen.Ball.Before, seen.Ball.Now);
        if (gap > Limit)
        {
            Tell(
                seen,
                seen.Ball.Before,
                gap,
                $"the ball leaves {toucher.Name} {Length(gap)} from his {limb.ToString().ToLowerInvariant()}, {toucher.Doing}"
            );
        }
    }
}
