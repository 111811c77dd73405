namespace Strikora.CareerLevels;

/// <summary>Penalties, taken or kept. It plays like the drill, with joy and despair after each one.</summary>
public sealed class KicksCareer2 : PenaltyPratcise
{
    protected override bool HasEmotions => true;
}
