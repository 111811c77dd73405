namespace Strikora.Stage;

/// <summary>
/// A user who plays well with the ball. Without it, he slides at the opponent who has it, again and again.
/// </summary>
sealed class Slider : GoodPlayer
{
    const float SlidesWithin = 12;

    protected override void WithoutBall()
    {
        if (Ball.Owner is null || Distance(Me.Position, Ball.Position) > SlidesWithin)
        {
            base.WithoutBall();
            return;
        }
        LetGo("Shoot");
        RunTo(Ball.Position);
        Tap("Special");
    }
}
