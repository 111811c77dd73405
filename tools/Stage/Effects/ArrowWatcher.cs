using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Checks that in open play an arrow lies on the grass in front of the player whom the user steers.</summary>
sealed class ArrowWatcher(PitchVisibility visibility) : EffectWatcher
{
    /// <summary>Frames of open play that are needed for a judgement.</summary>
    const int MinFrames = 60;

    /// <summary>
    /// Fraction of these frames in which the arrow must show. It may disappear for a moment, for example when the
    /// steered player changes.
    /// </summary>
    const float MinMarkedFraction = .8f;

    int steeredFrames;
    int marked;

    public override void Look()
    {
        bool isOpenPlay =
            PratciseGame.Instance is { Phase: LevelPhase.Playing, Mode: PratciseGameMode.Normal, IsPaused: false }
            || Game.Instance is { IsPlaying: true, State: GameState.Match, IsPaused: false };
        if (
            !isOpenPlay
            || GameBase.Current?.ControlledPlayer is not SoccerPlayer { IsGoalkeeper: false } me
            || !visibility.IsVisible(me.Position)
        )
        {
            return;
        }
        steeredFrames++;
        marked += me.Controller.SmeroveSipky is { prvaSipka: { IsActiveAndEnabled: true, Alpha: > .5f } } ? 1 : 0;
    }

    public override void End()
    {
        if (steeredFrames >= MinFrames && marked < MinMarkedFraction * steeredFrames)
        {
            Report(
                $"the arrow in front of the steered player shows only for {100 * marked / steeredFrames} % of open play"
            );
        }
    }
}
