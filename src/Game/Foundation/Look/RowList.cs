using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A vertically scrolling list of rows that all have the same height.</summary>
/// <param name="step">Distance from the top of one row to the top of the next.</param>
/// <param name="margin">Space above the first row and below the last.</param>
public sealed class RowList(Place place, float step, float margin, Colour above, Colour below)
    : ScrollWithGradients(place, new(0, 1), above, below)
{
    /// <summary>Places a row in the list. A fractional position lies between two rows.</summary>
    public void Put(Element row, float position) =>
        row.Position = row.Position with { Y = margin + position * step + row.Place.Size.Y * row.Place.Pivot.Y };

    public void SetCount(int count) => Content.Place = Content.Place with { Size = new(0, count * step + 2 * margin) };

    public void ToTop()
    {
        Stop();
        Offset = default;
    }

    public void Centre(Element row) => this.ScrollToCenter(row, 1);
}
