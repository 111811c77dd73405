namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but lays the ball off for a team-mate's first-time shot where others would shoot.
/// </summary>
sealed class LayOffPasser : FirstTimeShooter
{
    const float LayOffDistanceToGoal = 38;

    protected override void PlayWithBall()
    {
        var here = ControlledPlayer.Position;
        if (
            !ControlledPlayer.IsGoalkeeper
            && !IsHolding("Pass")
            && Distance(here, Goal) < LayOffDistanceToGoal
            && FindMateInFrontOfGoal(here) is { } mate
        )
        {
            PassInAir(mate);
            return;
        }
        base.PlayWithBall();
    }
}
