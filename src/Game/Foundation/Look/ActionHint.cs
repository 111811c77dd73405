using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// A badge on a button's lower right corner that names the key or gamepad button for it. It shows only while the
/// player uses that device.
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

    /// <summary>Names the key to a player with the mouse, too.</summary>
    public bool HelpsPointer { get; init; }

    protected override void OnUpdate(float seconds)
    {
        Key.Shown = Input.Means == InputMeans.Keys || (HelpsPointer && Input.Means == InputMeans.Pointer);
        pad.Shown = Input.Means == InputMeans.Gamepad;
    }
}
