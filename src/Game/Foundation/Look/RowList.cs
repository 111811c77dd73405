using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A vertically scrolling list of rows that all have the same height.</summary>
/// <param name="rowDistance">Distance from the top of one row to the top of the next.</param>
/// <param name="margin">Space above the first row and below the last.</param>
public sealed class RowList(Place place, float rowDistance, float margin, Colour colourAbove, Colour colourBelow)
    : ScrollWithGradients(place, new(0, 1), colourAbove, colourBelow)
{
    /// <summary>Places a row in the list. A fractional position lies between two rows.</summary>
    public void PlaceRow(Element row, float position) =>
        row.Position = row.Position with { Y = margin + position * rowDistance + row.Place.Size.Y * row.Place.Pivot.Y };

    public void SetRowCount(int count) =>
        Content.Place = Content.Place with { Size = new(0, count * rowDistance + 2 * margin) };

    public void ScrollToTop()
    {
        Stop();
        Offset = default;
    }

    public void ScrollToRow(Element row) => this.ScrollToCenter(row, 1);
}
