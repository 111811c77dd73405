using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

public sealed partial class PratciseBubble
{
    const float ShowTime = .25f;
    const float HideTime = .2f;

    public static readonly Template Template = new(
        "PratciseBubble",
        owner =>
        {
            var canvas = owner.AddCanvas(
                new Canvas
                {
                    Match = Canvas.Whole,
                    Order = 20,
                    TakesFocus = false,
                    Shown = false,
                }
            );
            Build(owner, canvas, canvas);
        }
    );

    /// <summary>A bubble in any part of a canvas that fills the screen. It shows and hides with the canvas.</summary>
    public static PratciseBubble Build(SceneObject owner, Canvas canvas, Element parent)
    {
        var box = parent.Add(new Element(default) { FadesAsOne = true });
        return owner.Add<PratciseBubble>(b =>
        {
            b.mainCanvas = canvas;
            b.bgRect = box;
            b.bublinqaBg = box.Add(new BubbleShape(Place.Fill()));
            b.contents = box.Add(
                new Label(default, Role.Label, 40, "")
                {
                    Colour = Colours.Ink,
                    MostLines = 0,
                    Upright = 0,
                    Paragraph = { LineHeight = 1.25f },
                }
            );
            b.animator = owner.Add<StateMachine>(m => b.Move(m));
        });
    }

    void Move(StateMachine machine)
    {
        // Opening the hint stops the game's time in the same call.
        machine.Unscaled = true;
        var show = machine.Trigger("show");
        var hide = machine.Trigger("hide");
        var start = machine.Trigger("default");
        machine.State("default", 0, _ => Pop(1, 1));
        machine
            .State("show", ShowTime, at => Pop(Math.Min(1, at * 3), .8f + .2f * Pace.EaseOut(at)))
            .Call(1, AnimationEventEnd);
        machine.State("up");
        machine.State("hide", HideTime, at => Pop(1 - at, 1)).Call(1, AnimationEventHide);
        machine.FromAny("default", start);
        machine.FromAny("show", show);
        machine.End("show", "up");
        machine.Go("show", "hide", hide);
        machine.Go("up", "hide", hide);
        machine.Go("default", "hide", hide);
        machine.End("hide", "default");
    }

    void Pop(float alpha, float zoom)
    {
        bgRect.Alpha = alpha;
        bgRect.Zoom = new(zoom);
    }
}
