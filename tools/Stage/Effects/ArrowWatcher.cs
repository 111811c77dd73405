using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Checks that in open play an arrow lies on the grass in front of the player whom the user steers.</summary>
sealed class ArrowWatcher(PitchVisibility visibility) : EffectWatcher
{
    const int MinOpenPlayFrames = 60;

    /// <summary>
    /// Fraction of the frames of open play in which the arrow must show. It may disappear for a moment, for example when the
    /// steered player changes.
    /// </summary>
    const float MinArrowFraction = .8f;

    int openPlayFrames;
    int framesWithArrow;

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
        openPlayFrames++;
        framesWithArrow += me.Controller.SmeroveSipky is { prvaSipka: { IsActiveAndEnabled: true, Alpha: > .5f } }
            ? 1
            : 0;
    }

    public override void FinishWatching()
    {
        if (openPlayFrames >= MinOpenPlayFrames && framesWithArrow < MinArrowFraction * openPlayFrames)
        {
            Report(
                $"the arrow in front of the steered player shows only for {100 * framesWithArrow / openPlayFrames} % of open play"
            );
        }
    }
}
