namespace Strikora.Tests.Match;

public class PhaseTests
{
    readonly MatchPhase phase = new();

    /// <summary>The match stays in its phase, and the log reports the error.</summary>
    [Fact]
    public void A_forbidden_phase_change_is_refused()
    {
        phase.Begin(GameState.MatchPreview);
        Assert.True(
            phase.BeginCameraFlightToKickOff() && phase.AwaitKickOff() && phase.KickOff() && phase.EndKickOff()
        );
        foreach (
            var (legalChange, illegalChange) in new (Func<bool>, Func<bool>)[]
            {
                (phase.StopForCorner, phase.StopForThrowIn),
                (phase.ResumePlay, phase.AwaitKickOffAfterGoal),
                (() => phase.StopForGoal(isCelebrated: true), phase.ResumePlay),
                (phase.ShowScorer, phase.KickOff),
                (phase.ReturnToCentre, () => phase.StopForGoal(isCelebrated: true)),
                (phase.AwaitKickOffAfterGoal, phase.EndHalfOrShootout),
                (phase.KickOff, phase.AwaitKickOff),
                (phase.EndHalfOrShootout, phase.StopForCorner),
                (phase.ShowResult, phase.KickOff),
                (() => phase.StartPenalty(isUsersKick: true), phase.EndHalfOrShootout),
                (phase.MarkPenaltySaved, phase.MarkPenaltyScored),
            }
        )
        {
            Assert.True(legalChange());
            var before = (phase.State, phase.Flags);
            LoggedErrors.Expect("The match can't go from");
            Assert.False(illegalChange());
            Assert.Equal(before, (phase.State, phase.Flags));
        }
    }
}
