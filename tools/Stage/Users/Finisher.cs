namespace Strikora.Stage;

/// <summary>
/// A user who plays well, runs close to the goal, and shoots at the side that the goalkeeper covers less.
/// </summary>
sealed class Finisher : GoodPlayer
{
    const float Close = 19;
    const float CloseEnough = 30;
    const float Troubled = 5;

    protected override float AimAside
    {
        get
        {
            var here = Me.Position;
            var toKeeper = Theirs.Players[0]!.Position - here;
            float covered = here.Z + toKeeper.Z / toKeeper.X * (Goal.X - here.X);
            return covered > 0 == here.Z > 0 ? base.AimAside : -base.AimAside;
        }
    }

    protected override bool WantsToShoot(Vector3 here, float toGoal) =>
        toGoal < (Distance(Nearest(Theirs, here).Position, here) < Troubled ? CloseEnough : Close);
}
