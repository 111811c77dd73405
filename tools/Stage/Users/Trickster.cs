namespace Strikora.Stage;

/// <summary>Defends well; with the ball he runs straight at the goal, one trick after the other, and never kicks it.</summary>
sealed class Trickster : GoodPlayer
{
    protected override void WithBall()
    {
        LetGo("Shoot");
        RunTo(Goal);
        Tap(Me.IsGoalkeeper ? "Pass" : "Special");
    }
}
