using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A list of rows of one height that scrolls up and down.</summary>
/// <param name="step">From one row's top to the next one's.</param>
/// <param name="margin">Room above the first row and below the last.</param>
public sealed class RowList(Place place, float step, float margin, Colour above, Colour below)
    : ScrollWithGradients(place, new(0, 1), above, below)
{
    /// <summary>Moves a row to a position in the list, or between two.</summary>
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
