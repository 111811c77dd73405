using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The stadium, or the drawn board as long as its picture hasn't been taken.</summary>
sealed class StadiumBackdrop : Element
{
    readonly Func<Texture?> picture;
    readonly Backdrop backdrop;

    public StadiumBackdrop(Func<Texture?> picture) : base(Place.Fill())
    {
        this.picture = picture;
        backdrop = Add(new Backdrop(Backdrop.Blue, Colours.QuickMatch));
    }

    protected override void Live(float seconds) => backdrop.Picture = picture();
}
