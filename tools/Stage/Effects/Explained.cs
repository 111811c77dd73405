namespace Strikora.Stage;

/// <summary>What <see cref="Effects"/> finds and is meant to be so, each with its reason.</summary>
static class Explained
{
    /// <summary>The beginning of the place, a part of the fault, and why it is none.</summary>
    static readonly (string Place, string Fault, string Reason)[] all =
    [
        ("", "Crowd/Flashes", "A camera flashes for a moment, anywhere in the stands."),
        ("", "Crowd/Confetti", "The supporters throw it on every side, also behind the viewer."),
        ("", "AchievementPopup closes", "A banner goes by itself, also while one presses something else."),
        ("", "goal/Chips fly behind", "Once a kick is decided, the banner may hang over the post that it hits."),
        ("match-kick-off-after-goal", "Goal shower", "Whoever taps at once doesn't wait for it."),
        ("", "Finish <color=white><b>the basic", "The cards' locks are known. Here they open."),
        ("level-won", "what is saved", "Nobody has come there by a career."),
        ("daily 19", "the arrow", "The gallery's kicker has done his part."),
        ("copa 19", "the arrow", "The gallery's kicker has done his part."),
        ("", "Controls/DiscButton", "What a button does changes as quickly as the ball its owner."),
        ("", "Names/Label", "Names follow the ball, and give way to each other."),
    ];

    public static bool Is(string place, string fault) =>
        Array.Exists(
            all,
            one =>
                place.StartsWith(one.Place, StringComparison.Ordinal)
                && fault.Contains(one.Fault, StringComparison.Ordinal)
        );
}
