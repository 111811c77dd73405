namespace Strikora.Progression;

static class Alphabet
{
    /// <summary>The order of a dictionary, the same on every machine whatever its language.</summary>
    public static readonly StringComparer Order = StringComparer.Create(CultureInfo.InvariantCulture, ignoreCase: true);
}
