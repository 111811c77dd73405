namespace Strikora.Workshop;

/// <summary>Returns the provider of adverts, which is always null, since this game shows none.</summary>
public sealed class IAdFactory
{
    public static IAdProvider? Instance => null;
}
