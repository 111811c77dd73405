/*
 * Shows a long list with few cells. Places in the view run from 0 to 1, and the spacing is a share
 * of it. MoveTo does the main work: it finds the indices that can be visible, gives each a fixed
 * slot among the cells, and creates, fills, moves or hides the cell there. SetItems replaces the
 * data and draws again from the same position, while RefreshVisibleCells only fills the shown
 * cells anew.
 */
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// List that creates only as many cells as fit into the view, and reuses them. <see cref="MoveTo"/> sets which item is
/// in the centre.
/// </summary>
public class CellList<TItem, TContext>(Place place, Func<ListCell<TItem, TContext>> create, float cellSpacing)
    : Element(place)
{
    readonly List<ListCell<TItem, TContext>> cells = [];
    IReadOnlyList<TItem> items = [];
    float position;

    public required TContext Context { get; init; }
    public IReadOnlyList<TItem> Items => items;

    /// <summary>Existing cells in the order of their creation.</summary>
    public IReadOnlyList<ListCell<TItem, TContext>> Cells => cells;

    public void SetItems(IReadOnlyList<TItem> data)
    {
        items = data;
        foreach (var cell in cells)
        {
            // No item has the index -1, so MoveTo fills each visible cell from the new data even
            // if it shows the same index as before.
            cell.ItemIndex = -1;
        }
        MoveTo(position);
    }

    public void RefreshVisibleCells()
    {
        foreach (var cell in cells)
        {
            if (cell.ItemIndex >= 0 && cell.ItemIndex < items.Count)
            {
                cell.UpdateContent(items[cell.ItemIndex]);
            }
        }
    }

    public void MoveTo(float item)
    {
        position = item;
        // One more than the gaps that fit: a spacing of .25 gives 4 + 1 = 5 cells, for items at 0,
        // .25, .5, .75 and 1.
        int maxCells = (int)MathF.Ceiling(1 / cellSpacing) + 1;
        // First item at or after the start of the view. With a spacing of .25 and position 3 it is
        // 3 - 2 = 1, so items 1 to 5 are tried. Rounding up is why only the end of the view is
        // tested below.
        int first = (int)MathF.Ceiling(position - .5f / cellSpacing);
        for (int i = 0; i < maxCells; i++)
        {
            // Can be negative near the start of the list. With 5 cells, index -1 gives slot (-1 +
            // 5) % 5 = 4.
            int index = first + i;
            float viewPosition = .5f + (index - position) * cellSpacing;
            bool isVisible = index >= 0 && index < items.Count && viewPosition <= 1;
            // An item's index decides which cell shows it, so that the item keeps this cell while it is visible.
            int slot = (index % maxCells + maxCells) % maxCells;
            if (isVisible)
            {
                // A list may first open away from its start, so lower slots can still lack a cell.
                // They get one too, which stays hidden until an item needs it.
                while (cells.Count <= slot)
                {
                    cells.Add(CreateCell());
                }
            }
            // Only an item that isn't visible gets here without a cell, so there is nothing to
            // hide.
            if (slot >= cells.Count)
            {
                continue;
            }
            var cell = cells[slot];
            cell.Shown = isVisible;
            if (!isVisible)
            {
                cell.ItemIndex = -1;
                continue;
            }
            // While an item stays in view, only its position changes, and its content isn't set
            // again.
            if (cell.ItemIndex != index)
            {
                cell.ItemIndex = index;
                cell.UpdateContent(items[index]);
            }
            cell.UpdatePosition(viewPosition);
        }
    }

    ListCell<TItem, TContext> CreateCell()
    {
        var cell = Add(create());
        cell.Shown = false;
        // Comes before the first UpdateContent and UpdatePosition, which may use the context.
        cell.SetContext(Context);
        return cell;
    }

    /// <summary>
    /// Cells can reach over the edge, where PaintChildren clips them, so touches there must not hit
    /// them either.
    /// </summary>
    protected override bool CanTouchChildrenAt(Vector2 canvasPoint) =>
        new Rect(0, 0, Size.X, Size.Y).Contains(ToLocal(canvasPoint));

    protected override void PaintChildren(Brush brush)
    {
        brush.Clip(new(0, 0, Size.X, Size.Y));
        base.PaintChildren(brush);
        brush.Unclip();
    }
}
