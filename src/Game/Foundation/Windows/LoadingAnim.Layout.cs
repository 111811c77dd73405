using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

public sealed partial class LoadingAnim
{
    /// <summary>In the middle of a screen of its own, hidden until somebody loads.</summary>
    public static readonly Template Template = new("LoadingAnim", owner =>
    {
        var canvas = owner.AddCanvas(new Canvas { Match = Canvas.Whole, Order = 90, Modal = true, Shown = false });
        Build(owner, canvas, Place.Middle(0, 0, 170, 170));
    });

    /// <summary>Puts the rings on any canvas; they show and hide with it.</summary>
    public static LoadingAnim Build(SceneObject owner, Canvas canvas, Place place)
    {
        var middle = canvas.Add(new Element(place));
        Element Ring(float diameter, Colour colour) => middle.Add(new Ring(Place.Middle(0, 0, diameter, diameter), colour, 11));
        return owner.Add<LoadingAnim>(l =>
        {
            l.loadingCanvas = canvas;
            l.circleOuter = Ring(170, Colour.White);
            l.circleMid = Ring(134, Colours.QuickMatch);
            l.circleInner = Ring(98, Colours.Season);
            l.center = middle.Add(new Image(Place.Middle(0, 0, 58, 58), "ball"));
        });
    }
}
