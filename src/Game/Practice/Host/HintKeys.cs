namespace Strikora.Practice;

/// <summary>Names the keys or gamepad buttons that a level is played with.</summary>
public static class HintKeys
{
    const string Gap = "    ";

    static readonly (LevelButtons Button, string TextKey, string OnKeys, string OnPad)[] names =
    [
        (LevelButtons.Pass, "controls_pass", "J", "A"),
        (LevelButtons.Shoot, "controls_shoot", "K", "B"),
        (LevelButtons.Special, "controls_special", "L", "Y"),
        (LevelButtons.Dive, "controls_left", "J", "A"),
        (LevelButtons.Dive, "controls_right", "K", "B"),
    ];

    /// <summary>The key or gamepad button that stands for the hint button.</summary>
    public static bool WasPressed =>
        Input.Pressed(Key.H) || Input.Pressed(Key.F1) || Input.Pressed(Key.PadShoulderLeft);

    /// <summary>The text with a last line for the device in use. Whoever uses the mouse has a keyboard beside it.</summary>
    public static string AddTo(string text, LevelButtons buttons)
    {
        bool isPad = Input.Means == InputMeans.Gamepad;
        var parts = names
            .Where(name => buttons.HasFlag(name.Button))
            .Select(name => $"{Loc.Get(name.TextKey)}: {(isPad ? name.OnPad : KeyLabels.Of(name.OnKeys))}")
            .Prepend(
                Loc.Get(isPad ? "controls_stick_pad" : "controls_stick_keys").Replace("WASD", KeyLabels.Of("WASD"))
            );
        return $"{text}\n<size=26><color=#0071BC>{string.Join(Gap, parts)}</color></size>";
    }
}
