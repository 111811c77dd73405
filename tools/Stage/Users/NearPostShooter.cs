namespace Strikora.Stage;

/// <summary>A user who plays well, but always shoots at the near post.</summary>
sealed class NearPostShooter : GoodUser
{
    protected override float AimOffsetFromGoalCentre => -base.AimOffsetFromGoalCentre;
}
