namespace Strikora.Stage;

/// <summary>
/// Finds moments in which the ball leaves a player as if kicked, although no part of the player's body touched it. A ball
/// that rolls out after a whistle doesn't count.
/// </summary>
sealed class MissedTouchDetector : PitchDetector
{
    /// <summary>Gap in units between body and ball from which there was no touch: the width of a hand.</summary>
    const float MinMissedTouchGap = .3f;

    /// <summary>
    /// Lowest speed in units per frame at which the ball leaves a player. A slower ball was only left lying.
    /// </summary>
    const float MinBallLeavingSpeed = .1f;

    BallOwner? owner;

    /// <summary>
    /// The player who let go of the ball in the last frame without touching it, with the gap and the nearest part of
    /// the body. The next frame tells whether the ball leaves.
    /// </summary>
    (TrackedPlayer Man, float Gap, Limb Limb)? missedTouch;

    public override string FindingKind => "misses";

    public override void Watch(PitchHistory history)
    {
        bool isStruck = Ball.Instance is { IsMoving: true };
        if (missedTouch is var (man, gap, limb) && isStruck && history.Ball.Step.Length() > MinBallLeavingSpeed)
        {
            string part = $"{limb}".ToLowerInvariant();
            Report(
                history,
                history.Ball.Last,
                gap,
                $"the ball leaves {man.Name} without a touch, {FormatCentimetres(gap)} from the {part}, {man.StateNames}"
            );
        }
        missedTouch = null;
        var now = Ball.Instance?.Owner;
        if (
            now is null
            && owner is not null
            && history.CanRecogniseJumps
            && !history.IsCutNow
            && !history.WasCutLastFrame
        )
        {
            JudgeTouch(history, Ball.Instance?.PreviousOwner);
        }
        owner = now;
    }

    void JudgeTouch(PitchHistory history, BallOwner? who)
    {
        if (
            history.Players.FirstOrDefault(man => man.Player == who) is not { } man
            || !PitchHistory.IsInPicture(history.Ball.Last)
        )
        {
            return;
        }
        var (gap, limb) = man.MeasureGapToBall(history.Ball.Last, history.Ball.Now);
        if (gap > MinMissedTouchGap)
        {
            missedTouch = (man, gap, limb);
        }
    }
}
