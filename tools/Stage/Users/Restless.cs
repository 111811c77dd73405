namespace Strikora.Stage;

/// <summary>A user who moves the stick and presses buttons at random. Whatever he does, the match must go on.</summary>
sealed class Restless : User
{
    static readonly string[] buttons = ["Pass", "Shoot", "Special"];

    protected override float Reaction => .6f;

    protected override void WithBall()
    {
        Run(Vector3.Transform(Vector3.UnitX, Maths.Yaw(Chance.Range(0, 360f))));
        if (Chance.Value < .4f)
        {
            Hold(buttons[Chance.Range(0, 3)], Chance.Range(.05f, 1));
        }
    }

    protected override void WithoutBall() => WithBall();

    protected override void Supporting() => WithBall();
}
