using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A photograph of the stadium, or the drawn board until it has been read.</summary>
sealed class StadiumBackdrop : Element
{
    readonly string photograph;
    readonly Backdrop backdrop;

    public StadiumBackdrop(string photograph)
        : base(Place.Fill())
    {
        this.photograph = photograph;
        backdrop = Add(new Backdrop(Backdrop.Blue, Colours.QuickMatch) { Picture = Photographs.Ready(photograph) });
    }

    protected override void OnUpdate(float seconds) => backdrop.Picture ??= Photographs.Ready(photograph);
}
