namespace Strikora.Stage;

/// <summary>
/// A user who plays well until his team leads. From then on, whoever gets the ball passes it back to the goalkeeper.
/// </summary>
sealed class BackPasser : GoodUser
{
    const float MaxPassDistance = 58;

    protected override void PlayWithBall()
    {
        if (!IsTeamLeading || ControlledPlayer.IsGoalkeeper || OwnTeam.Brankar is not { } keeper)
        {
            base.PlayWithBall();
            return;
        }
        if (IsHolding("Pass"))
        {
            return; // the pass is already being charged
        }
        ReleaseButton("Shoot");
        RunTo(keeper.Position);
        if (Distance(ControlledPlayer.Position, keeper.Position) < MaxPassDistance)
        {
            Hold("Pass", Math.Clamp(Distance(ControlledPlayer.Position, keeper.Position) / 70, .1f, .7f));
        }
    }
}
