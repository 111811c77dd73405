namespace Strikora.Foundation;

/// <summary>Who shows adverts: nobody.</summary>
public sealed class IAdFactory
{
    public static IAdProvider? Instance => null;
}
