namespace Strikora.Progression;

static class AlphabeticalNames
{
    /// <summary>Compares names alphabetically, in the same way on every computer whatever its language.</summary>
    public static readonly StringComparer Order = StringComparer.Create(CultureInfo.InvariantCulture, ignoreCase: true);
}
