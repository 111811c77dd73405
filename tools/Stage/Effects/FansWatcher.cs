using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>After a goal those fans jump for joy whose team has scored, and after a failed penalty the others.</summary>
sealed class FansWatcher(LevelNews news) : Watcher
{
    /// <summary>By so much one side jumps more than the other.</summary>
    const float Clear = .4f;

    /// <summary>So long those who have jumped before may take to sit down.</summary>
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
            Tell($"{(homeScored ? "the guests' fans jump" : "the home fans jump")} for joy at the other side's luck");
        }
    }

    /// <summary>In levels the user's fans are at home, and a goal against him is a failure. His own failures may please nobody.</summary>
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
