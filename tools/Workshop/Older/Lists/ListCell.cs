using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Base of all list cells. A cell that has left the view is reused for another item.</summary>
public abstract class ListCell(Place place) : Element(place)
{
    /// <summary>Index of the item that the cell shows, or -1.</summary>
    public int ItemIndex { get; internal set; } = -1;
}

/// <summary>Cell that shows one item of a list.</summary>
public abstract class ListCell<TItem, TContext>(Place place) : ListCell(place)
{
    /// <summary>Receives the data that all cells of the list share.</summary>
    public virtual void SetContext(TContext context) { }

    public abstract void UpdateContent(TItem itemData);

    /// <summary>Moves the cell to a position in the view, from 0 (start) to 1 (end).</summary>
    public abstract void UpdatePosition(float position);
}
