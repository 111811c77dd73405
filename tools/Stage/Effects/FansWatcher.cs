using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>
/// Checks that the scoring team's fans cheer after a goal, and the other team's fans after a missed penalty.
/// </summary>
sealed class FansWatcher(LevelVerdicts verdicts) : EffectWatcher
{
    /// <summary>
    /// Smallest difference between the two sides' fractions of jumping fans at which one side clearly cheers more.
    /// </summary>
    const float MinCheeringDifference = .4f;

    /// <summary>
    /// Frames for which the wrong side may cheer more, since fans who have just jumped need time to sit down.
    /// </summary>
    const int MaxWrongFrames = 45;

    const PhaseFlags FailedPenaltyFlags = PhaseFlags.PenaltyFailed | PhaseFlags.WaitingForKeeper;

    SpectatorsRenderer? fans;
    int wrongFrames;

    public override void Look()
    {
        fans = fans.IfAlive() ?? World.Find<SpectatorsRenderer>();
        if (fans == null || ShouldHomeFansCheer() is not { } homeScored)
        {
            wrongFrames = 0;
            return;
        }
        float joy = homeScored
            ? fans.JumpingFractions.Y - fans.JumpingFractions.X
            : fans.JumpingFractions.X - fans.JumpingFractions.Y;
        wrongFrames = joy < MinCheeringDifference ? 0 : wrongFrames + 1;
        if (wrongFrames == MaxWrongFrames)
        {
            Report(
                $"{(homeScored ? "the visitors' fans cheer" : "the home fans cheer")} although only the other fans have a reason to"
            );
        }
    }

    /// <summary>
    /// Whether the home fans (true), the visitors' fans (false) or neither (null) should cheer. In levels the home fans
    /// support the user.
    /// </summary>
    bool? ShouldHomeFansCheer()
    {
        if (verdicts.Level is { Phase: LevelPhase.BetweenAttempts or LevelPhase.Over } level)
        {
            bool isOpponents = level.Ball.PreviousOwner is { ParentTeam.IsPlayerControlled: false };
            return verdicts.WasAttemptSuccessful || isOpponents ? verdicts.WasAttemptSuccessful : null;
        }
        return Game.Instance switch
        {
            { StoppageReason: "goal", Goals.LastScoringTeam: { } scorers } match => scorers == match.teamA,
            { SetPieces.Taker: { } kicker } match when (match.Flags & FailedPenaltyFlags) != 0 => kicker.ParentTeam
                != match.teamA,
            _ => null,
        };
    }
}
