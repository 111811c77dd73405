using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop.Gallery;

abstract class GalleryPage : Element
{
    protected GalleryPage()
        : base(Place.Top(0, 0, 1920, 1080)) => Shown = false;

    /// <summary>The control that has the focus when the page opens.</summary>
    public Pressable? InitialFocus { get; protected set; }

    public virtual void Close() => Shown = false;

    protected Label AddCaption(float x, float y, string text) =>
        Add(
            new Label(Place.TopLeft(x, y, 900, 26), TextRole.Label, 24, text.ToUpperInvariant())
            {
                Colour = Colours.Career,
            }
        );

    /// <summary>Returns one of the game's texts, so that the page can be viewed in every language.</summary>
    protected static string Text(string key) => Loc.Get(key, key);
}
