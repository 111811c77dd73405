using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The level browser's tile in the list of game modes, which is never locked.</summary>
sealed class LevelsDebugCareerMode : CareerMode
{
    protected override (float From, float To) ShineIntervalSeconds => (3, 6);

    public override void Setup() => SetState(active: true);

    public override void Show()
    {
        base.Show();
        SetShineAndTapHint(on: true, secondsUntilShine: GameRandom.Range(4f, 6f));
    }
}
