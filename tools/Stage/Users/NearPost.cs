namespace Strikora.Stage;

/// <summary>Plays well, but always shoots at the near post.</summary>
sealed class NearPost : GoodPlayer
{
    protected override float AimAside => -base.AimAside;
}
