namespace Strikora.Stage;

/// <summary>A user who plays well until his team leads, and then stands still whenever he has the ball.</summary>
sealed class TimeWaster : GoodUser
{
    protected override void PlayWithBall()
    {
        if (IsTeamLeading)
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
