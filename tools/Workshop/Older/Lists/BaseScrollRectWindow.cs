using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Base of the screens with a list that snaps to its items.</summary>
public abstract class BaseScrollRectWindow : MenuWindow
{
    public virtual void SelectItemById(int id, bool force) { }

    public virtual void SetDescriptionText(string title, string desc, Sprite? sprite, Element? cell) { }
}
