using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The level browser's tile in the list of modes. It is always open.</summary>
sealed class LevelsDebugCareerMode : CareerMode
{
    protected override (float From, float To) ShineIntervalSeconds => (3, 6);

    public override void Setup() => SetState(active: true);

    public override void Show()
    {
        base.Show();
        SetInvitation(on: true, secondsUntilShine: GameRandom.Range(4f, 6f));
    }
}
