namespace Strikora.Stage;

/// <summary>What <see cref="Effects"/> finds and is meant to be so, each with its reason.</summary>
static class Explained
{
    /// <summary>The beginning of the place, a part of the fault, and why it is none.</summary>
    static readonly (string Place, string Fault, string Reason)[] all =
    [
        ("", "Crowd/Flashes", "A camera flashes for a moment, anywhere in the stands."),
        ("", "Controls/DiscButton", "What a button does changes as quickly as the ball its owner."),
        ("match", "Names/Label", "Names follow the ball, and give way to each other."),
    ];

    public static bool Is(string place, string fault) =>
        Array.Exists(
            all,
            one =>
                place.StartsWith(one.Place, StringComparison.Ordinal)
                && fault.Contains(one.Fault, StringComparison.Ordinal)
        );
}
