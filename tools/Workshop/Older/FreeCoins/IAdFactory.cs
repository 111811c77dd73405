namespace Strikora.Workshop;

/// <summary>Hands out the advert provider. This game sets none.</summary>
public sealed class IAdFactory
{
    public static IAdProvider? Instance => null;
}
