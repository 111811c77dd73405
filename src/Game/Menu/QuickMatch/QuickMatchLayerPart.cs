using Engine.Interface;

namespace Strikora.Menu;

/// <summary>
/// A part of one or two layers of the quick match. It slides and fades in while the last layer disappears.
/// </summary>
/// <param name="layers">
/// The layer to which the part belongs, such as <see cref="QuickMatchCanvas.RostersLayer"/>, or the sum of two layers.
/// </param>
sealed class QuickMatchLayerPart(float fromX, float fromY, Vector3 layers) : Element(Place.Fill())
{
    /// <param name="visibleFractions">Visible fraction (0 to 1) of each layer.</param>
    /// <param name="finalFractions">Visible fraction of each layer once the change is complete.</param>
    public void Arrange(Vector3 visibleFractions, Vector3 finalFractions)
    {
        var own = layers * visibleFractions;
        float share = Math.Max(own.X, Math.Max(own.Y, own.Z));
        Shown = share > 0;
        // Squaring the fraction makes both layers faint halfway, so that their texts don't mix.
        Alpha = Shown ? Maths.Pow(share / (visibleFractions.X + visibleFractions.Y + visibleFractions.Z), 2) : 0;
        Position = new Vector2(fromX, fromY) * (1 - share);
        RemainingMovement = -Position;
        IsLeaving = Vector3.Dot(layers, finalFractions) == 0;
    }
}
