using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>
/// Checks that the scoring team's fans cheer after a goal, and the other team's fans after a missed penalty.
/// </summary>
sealed class FansWatcher(LevelNews news) : Watcher
{
    /// <summary>Difference between the cheering of the two sides from which one side clearly cheers more.</summary>
    const float Clear = .4f;

    /// <summary>
    /// Frames for which the wrong side may cheer more, since fans who have just jumped need time to sit down.
    /// </summary>
    const int MostFrames = 45;

    const PhaseFlags FailedPenalty = PhaseFlags.KickFailed | PhaseFlags.WaitingForKeeper;

    SpectatorsRenderer? fans;
    int wrongFrames;

    public override void Look()
    {
        fans = fans.Alive() ?? World.Find<SpectatorsRenderer>();
        if (fans == null || ShouldHomeJump() is not { } homeScored)
        {
            wrongFrames = 0;
            return;
        }
        float joy = homeScored ? fans.Cheer.Y - fans.Cheer.X : fans.Cheer.X - fans.Cheer.Y;
        wrongFrames = joy < Clear ? 0 : wrongFrames + 1;
        if (wrongFrames == MostFrames)
        {
            Tell(
                $"{(homeScored ? "the visitors' fans cheer" : "the home fans cheer")} although only the other fans have a reason to"
            );
        }
    }

    /// <summary>
    /// Whether the home fans should cheer (true) or the visitors' fans (false); null when neither must. In levels the
    /// home fans are the user's, and the visitors' fans cheer only after a goal against the user.
    /// </summary>
    bool? ShouldHomeJump()
    {
        if (news.Level is { Phase: LevelPhase.BetweenAttempts or LevelPhase.Over } level)
        {
            bool isOpponents = level.Ball.PreviousOwner is { ParentTeam.IsPlayerControlled: false };
            return news.WasSuccess || isOpponents ? news.WasSuccess : null;
        }
        return Game.Instance switch
        {
            { Stoppage: "goal", Goals.LastScorers: { } scorers } match => scorers == match.teamA,
            { SetPieces.Taker: { } kicker } match when (match.Flags & FailedPenalty) != 0 => kicker.ParentTeam
                != match.teamA,
            _ => null,
        };
    }
}
