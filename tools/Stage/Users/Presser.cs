namespace Strikora.Stage;

/// <summary>Plays well, but shoots as soon as the goal is in reach, whoever stands before him.</summary>
sealed class Presser : GoodPlayer
{
    const float Reach = 47;

    protected override float Charge => .38f;

    protected override bool WantsToShoot(Vector3 here, float toGoal) => toGoal < Reach;
}
