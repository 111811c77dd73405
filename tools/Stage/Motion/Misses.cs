namespace Strikora.Stage;

/// <summary>
/// Finds balls that leave a player who has played or won them, but whose body didn't touch them. A ball that rolls out
/// after a whistle doesn't count.
/// </summary>
sealed class Misses : PitchJudge
{
    /// <summary>Gap in units between body and ball from which there was no touch: the width of a hand.</summary>
    const float Limit = .3f;

    /// <summary>Units per frame from which the ball leaves. A slower ball was only left lying.</summary>
    const float Leaves = .1f;

    BallOwner? owner;

    /// <summary>
    /// The player who let go of the ball in the last frame without touching it, with the gap and the nearest part of
    /// the body. The next frame tells whether the ball leaves.
    /// </summary>
    (Man Man, float Gap, Limb Limb)? missed;

    public override string Kind => "misses";

    public override void Watch(Footage seen)
    {
        bool isStruck = Ball.Instance is { IsMoving: true };
        if (missed is var (man, gap, limb) && isStruck && seen.Ball.Step.Length() > Leaves)
        {
            string part = $"{limb}".ToLowerInvariant();
            Tell(
                seen,
                seen.Ball.Before,
                gap,
                $"the ball leaves {man.Name} without a touch, {Length(gap)} from the {part}, {man.Doing}"
            );
        }
        missed = null;
        var now = Ball.Instance?.Owner;
        if (now is null && owner is not null && seen.HasPast && !seen.IsCut && !seen.WasCut)
        {
            JudgeTouch(seen, Ball.Instance?.PreviousOwner);
        }
        owner = now;
    }

    void JudgeTouch(Footage seen, BallOwner? who)
    {
        if (seen.Men.FirstOrDefault(man => man.Player == who) is not { } man || !Footage.Shows(seen.Ball.Before))
        {
            return;
        }
        var (gap, limb) = man.GapTo(seen.Ball.Before, seen.Ball.Now);
        if (gap > Limit)
        {
            missed = (man, gap, limb);
        }
    }
}
