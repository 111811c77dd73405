namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but lays the ball off for a team-mate's first-time shot where others would shoot.
/// </summary>
sealed class LayOffPlayer : FirstTimeShooter
{
    const float LayOffDistance = 38;

    protected override void PlayWithBall()
    {
        var here = ControlledPlayer.Position;
        if (
            !ControlledPlayer.IsGoalkeeper
            && !IsHolding("Pass")
            && Distance(here, Goal) < LayOffDistance
            && FindMateBeforeGoal(here) is { } mate
        )
        {
            PassInAir(mate);
            return;
        }
        base.PlayWithBall();
    }
}
