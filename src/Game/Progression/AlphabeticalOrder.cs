namespace Strikora.Progression;

static class AlphabeticalOrder
{
    /// <summary>Compares names alphabetically, in the same way on every computer whatever its language.</summary>
    public static readonly StringComparer Comparer = StringComparer.Create(
        CultureInfo.InvariantCulture,
        ignoreCase: true
    );
}
