using Engine.Interface;

namespace Strikora.Menu;

/// <summary>Part of a screen's layer: it fades and slides in from its own side.</summary>
sealed class LayerPart(float fromX, float fromY) : Element(Place.Fill())
{
    float share;

    /// <summary>0 away, 1 there.</summary>
    public float Share
    {
        get => share;
        set
        {
            share = value;
            Shown = value > 0;
            Alpha = value;
            Place = Place with { Position = new Vector2(fromX, fromY) * (1 - value) };
        }
    }
}
