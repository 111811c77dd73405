namespace Strikora.Stage;

/// <summary>A user who plays well, but always shoots at the near post.</summary>
sealed class NearPost : GoodPlayer
{
    protected override float AimAside => -base.AimAside;
}
