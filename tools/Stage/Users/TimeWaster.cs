namespace Strikora.Stage;

/// <summary>A user who plays well until his team leads, and then stands still whenever he has the ball.</summary>
sealed class TimeWaster : GoodPlayer
{
    protected override void PlayWithBall()
    {
        if (IsLeading)
        {
            ReleaseButton("Special");
            ReleaseStick();
        }
        else
        {
            base.PlayWithBall();
        }
    }
}
