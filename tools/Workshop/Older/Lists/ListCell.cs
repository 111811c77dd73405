using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>A cell of any list. It is used again for another item once it has left the view.</summary>
public abstract class ListCell(Place place) : Element(place)
{
    /// <summary>Which item it shows.</summary>
    public int DataIndex { get; internal set; } = -1;
}

/// <summary>Shows one item of a list.</summary>
public abstract class ListCell<TItem, TContext>(Place place) : ListCell(place)
{
    /// <summary>What all cells of the list share.</summary>
    public virtual void SetContext(TContext context) { }

    public abstract void UpdateContent(TItem itemData);

    /// <summary>Where it is across the view, 0 to 1.</summary>
    public abstract void UpdatePosition(float position);
}
