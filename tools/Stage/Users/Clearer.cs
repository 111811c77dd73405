namespace Strikora.Stage;

/// <summary>Plays well, but near his own goal he hits the ball away as soon as he has it, wherever his stick still points.</summary>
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
