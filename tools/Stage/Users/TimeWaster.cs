namespace Strikora.Stage;

/// <summary>Plays well until he leads; then he stands still whenever he has the ball.</summary>
sealed class TimeWaster : GoodPlayer
{
    protected override void WithBall()
    {
        if (Leads)
        {
            LetGo("Special");
            Rest();
        }
        else
        {
            base.WithBall();
        }
    }
}
