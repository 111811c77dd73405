using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The wipe between two phases of a match.</summary>
static class WipeLayout
{
    const float DurationSeconds = 1.1f;
    const float ProgressWhenNearlyCovered = .32f;

    public static TransitionScreen Build()
    {
        var owner = new SceneObject("Wipe");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.WipeTransition);
        var bands = canvas.Add(new Wipe());
        var machine = new StateMachine();
        var screen = owner.Add(new TransitionScreen { canvas = canvas, animator = machine });

        var play = machine.AddTrigger("play");
        machine.AddState("waiting");
        var wipe = machine.AddState("wipe", DurationSeconds, at => bands.Progress = at);
        wipe.AddEvent(ProgressWhenNearlyCovered, screen.OnTransitionPrePeaked);
        wipe.AddEvent(Wipe.CoveredProgress, screen.OnTransitionPeak);
        wipe.Exited = screen.OnTransitionEnded;
        machine.AddTransitionFromAny("wipe", play);
        machine.AddTransitionAtEnd("wipe", "waiting");
        owner.Add(machine);
        return screen;
    }
}
