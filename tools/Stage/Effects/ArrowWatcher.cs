using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Whoever is steered in open play has his arrow on the grass before him.</summary>
sealed class ArrowWatcher(Picture picture) : Watcher
{
    /// <summary>Less open play than this shows nothing.</summary>
    const int FewestFrames = 60;

    /// <summary>It may be away for a moment, as when the steered player changes.</summary>
    const float LeastShare = .8f;

    int steered;
    int marked;

    public override void Look()
    {
        bool isOpenPlay =
            PratciseGame.Instance is { Phase: LevelPhase.Playing, Mode: PratciseGameMode.Normal, IsPaused: false }
            || Game.Instance is { IsPlaying: true, State: GameState.Match, IsPaused: false };
        if (
            !isOpenPlay
            || GameBase.Current?.ControlledPlayer is not SoccerPlayer { IsGoalkeeper: false } me
            || !picture.Shows(me.Position)
        )
        {
            return;
        }
        steered++;
        marked += me.Controller.SmeroveSipky is { prvaSipka: { IsActiveAndEnabled: true, Alpha: > .5f } } ? 1 : 0;
    }

    public override void End()
    {
        if (steered >= FewestFrames && marked < LeastShare * steered)
        {
            Tell($"the arrow under one's own player shows for {100 * marked / steered} % of open play");
        }
    }
}
