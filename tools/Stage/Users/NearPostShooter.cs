namespace Strikora.Stage;

/// <summary>A user who plays well, but always shoots at the near post.</summary>
sealed class NearPostShooter : GoodPlayer
{
    protected override float AimOffset => -base.AimOffset;
}
