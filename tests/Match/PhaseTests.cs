namespace Strikora.Tests.Match;

public class PhaseTests
{
    readonly MatchPhase phase = new();

    /// <summary>The match stays in its phase, and the log reports the error.</summary>
    [Fact]
    public void A_step_that_does_not_follow_is_refused()
    {
        phase.Begin(GameState.MatchPreview);
        Assert.True(phase.FlyToKickOff() && phase.AwaitKickOff() && phase.KickOff() && phase.FirstPass());
        foreach (
            var (stops, early) in new (Func<bool>, Func<bool>)[]
            {
                (phase.BallOutForCorner, phase.BallOutForThrowIn),
                (phase.SetPieceTaken, phase.AwaitKickOffAfterGoal),
                (() => phase.GoalScored(isCelebrated: true), phase.SetPieceTaken),
                (phase.ShowScorer, phase.KickOff),
                (phase.BackToTheMiddle, () => phase.GoalScored(isCelebrated: true)),
                (phase.AwaitKickOffAfterGoal, phase.FinalWhistle),
                (phase.KickOff, phase.AwaitKickOff),
                (phase.FinalWhistle, phase.BallOutForCorner),
                (phase.ShowResult, phase.KickOff),
                (() => phase.NextPenalty(isUsers: true), phase.FinalWhistle),
                (phase.PenaltySaved, phase.PenaltyScored),
            }
        )
        {
            Assert.True(stops());
            var before = (phase.State, phase.Flags);
            LoggedErrors.Expect("The match can't go from");
            Assert.False(early());
            Assert.Equal(before, (phase.State, phase.Flags));
        }
    }
}
