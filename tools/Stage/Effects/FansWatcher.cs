using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>After a goal those fans jump for joy whose team has scored.</summary>
sealed class FansWatcher(LevelNews news) : Watcher
{
    /// <summary>By so much one side jumps more than the other.</summary>
    const float Clear = .4f;

    SpectatorsRenderer? fans;

    public override void Look()
    {
        fans = fans.Alive() ?? World.Find<CrowdMood>()?.Get<SpectatorsRenderer>();
        if (fans == null || MathF.Abs(fans.Cheer.X - fans.Cheer.Y) < Clear || ShouldHomeJump() is not { } homeScored)
        {
            return;
        }
        bool homeJumps = fans.Cheer.X > fans.Cheer.Y;
        if (homeJumps != homeScored)
        {
            Tell($"{(homeJumps ? "the home fans jump" : "the guests' fans jump")} for joy when the other side scores");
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
        return Game.Instance is { Stoppage: "goal", Goals.LastScorers: { } scorers } match
            ? scorers == match.teamA
            : null;
    }
}
