/*
 * Stacks three rows in one holder element, so that a caller places the whole block with a single
 * Place. Each row has a fixed column for the name on the left and one for the number on the right,
 * and the bar takes the width between them.
 */
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Shows a team's attack, midfield and defence, each with a name, a bar and a number.</summary>
static class RatingBars
{
    const float RowHeight = 66;

    public static void Add(Element parent, Place place, TeamAttributes stats, Colour colour)
    {
        var holder = parent.Add(new Element(place));
        AddRow(0, "label_attack", stats.Attack);
        AddRow(1, "label_midfield", stats.Midfield);
        AddRow(2, "label_defence", stats.Defense);

        void AddRow(int index, string key, int value)
        {
            // Row 2 starts at 2 * 66 = 132 and ends at 198, so three rows fit into a place 200
            // high.
            var row = holder.Add(new Element(Place.TopRow(index * RowHeight, 0, 0, RowHeight)));
            row.AddText(Place.LeftColumn(0, 0, 0, 210), key, TextStyle.Row.InCapitals);
            // The bar takes a share, so a rating of 80 gives .8. The f keeps the division from
            // being cut to a whole number.
            row.Add(new ProgressBar(Place.Fill(220, 20, 76, 20), colour, value / 100f));
            row.AddLabel(Place.RightColumn(0, 0, 0, 64), TextStyle.Number, TextAlign.Right).Text = $"{value}";
        }
    }
}
