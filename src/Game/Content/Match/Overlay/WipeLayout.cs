using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The wipe between two phases of a match.</summary>
static class WipeLayout
{
    const float Seconds = 1.1f;
    const float NearlyCovered = .32f;

    public static TransitionScreen Build()
    {
        var owner = new SceneObject("Wipe");
        var canvas = ScreenCanvas.Overlay(owner, CanvasOrder.Wipe);
        var bands = canvas.Add(new Wipe());
        var machine = new StateMachine();
        var screen = owner.Add(new TransitionScreen { canvas = canvas, animator = machine });

        var play = machine.Trigger("play");
        machine.State("waiting");
        var wipe = machine.State("wipe", Seconds, at => bands.Progress = at);
        wipe.Call(NearlyCovered, screen.OnTransitionPrePeaked);
        wipe.Call(Wipe.Covered, screen.OnTransitionPeak);
        wipe.Left = screen.OnTransitionEnded;
        machine.FromAny("wipe", play);
        machine.End("wipe", "waiting");
        owner.Add(machine);
        return screen;
    }
}
