namespace Strikora.Foundation;

/// <summary>Creates the advert providers, which in this game never have an advert.</summary>
public sealed class IAdFactory
{
    public static IAdProvider? Instance => null;
}
