using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// A badge on a button's lower right corner that names the key or gamepad button for it. It shows only while the
/// player uses that device.
/// </summary>
public sealed class ActionHint : Element
{
    readonly KeyHint key;
    readonly KeyHint pad;

    public ActionHint(string onKeys, string onPad, Colour padColour)
        : base(Place.BottomRight(-18, -18, 52, 52))
    {
        key = Add(new KeyHint(Place.Fill(), onKeys) { Shown = false, KeepsRight = true });
        pad = Add(new KeyHint(Place.Fill(), onPad, padColour) { Shown = false });
    }

    public static ActionHint Accept => new("Enter", "A", Colours.Claim);
    public static ActionHint Back => new("Esc", "B", Colours.Alert);

    protected override void OnUpdate(float seconds)
    {
        key.Shown = Input.Means == InputMeans.Keys;
        pad.Shown = Input.Means == InputMeans.Gamepad;
    }
}
