namespace Strikora.Stage;

/// <summary>Plays well until he leads; then he stands still whenever he has the ball.</summary>
sealed class TimeWaster : GoodPlayer
{
    bool Leads =>
        Match.UIGameScore is { } score
        && (Mine.TeamSide == TeamSide.Home ? score.HomeScore > score.AwayScore : score.AwayScore > score.HomeScore);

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
