namespace Strikora.Stage;

/// <summary>A user who moves the stick and presses buttons at random, to test that the match always goes on.</summary>
sealed class RandomPresser : User
{
    static readonly string[] buttons = ["Pass", "Shoot", "Special"];

    protected override float SecondsBetweenDecisions => .6f;

    protected override void PlayWithBall()
    {
        Run(Vector3.Transform(Vector3.UnitX, Maths.Yaw(GameRandom.Range(0, 360f))));
        if (GameRandom.Value < .4f)
        {
            Hold(buttons[GameRandom.Range(0, 3)], GameRandom.Range(.05f, 1));
        }
    }

    protected override void PlayWithoutBall() => PlayWithBall();

    protected override void PlayInSupport() => PlayWithBall();
}
