using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// A badge on the lower right corner of a button. It shows the key or the gamepad button that does the same as a click,
/// depending on what the player uses.
/// </summary>
public sealed class ActionHint : Element
{
    readonly KeyHint pad;

    public ActionHint(string onKeys, string onPad, Colour padColour)
        : base(Place.BottomRight(-18, -18, 52, 52))
    {
        Key = Add(new KeyHint(Place.Fill(), onKeys) { Shown = false, KeepsRight = true });
        pad = Add(new KeyHint(Place.Fill(), onPad, padColour) { Shown = false, KeepsRight = true });
    }

    public static ActionHint Accept => new("Enter", "A", Colours.Claim);
    public static ActionHint Back => new("Esc", "B", Colours.Alert);

    public KeyHint Key { get; }

    /// <summary>Whether the key is also shown while the player uses the mouse.</summary>
    public bool HelpsPointer { get; init; }

    protected override void OnUpdate(float seconds)
    {
        Key.Shown = Input.Means == InputMeans.Keys || (HelpsPointer && Input.Means == InputMeans.Pointer);
        pad.Shown = Input.Means == InputMeans.Gamepad;
    }
}
