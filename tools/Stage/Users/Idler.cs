namespace Strikora.Stage;

/// <summary>A user who presses nothing in open play.</summary>
sealed class Idler : User
{
    protected override float SecondsBetweenDecisions => .5f;

    protected override void PlayWithBall() => ReleaseStick();

    protected override void PlayWithoutBall() => ReleaseStick();
}
