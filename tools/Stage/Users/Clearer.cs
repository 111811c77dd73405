namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but near his own goal kicks the ball away as soon as he has it, in whatever direction the
/// stick points.
/// </summary>
sealed class Clearer : GoodPlayer
{
    const float InDanger = 45;
    const float Hurried = .3f;

    protected override void WithBall()
    {
        if (Me.IsGoalkeeper || Distance(Me.Position, OwnGoal) > InDanger)
        {
            base.WithBall();
            return;
        }
        LetGo("Special");
        HoldOnce("Shoot", Hurried);
    }
}
