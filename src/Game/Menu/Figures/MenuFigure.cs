using Engine.Animation;

namespace Strikora.Menu;

/// <summary>
/// The animation states of a footballer on a screen: he waits, and now and then plays a special animation.
/// </summary>
static class MenuFigure
{
    static readonly ParameterSet all = new();
    public static readonly Trigger Idle = all.Trigger("idle");
    public static readonly Trigger Special1 = all.Trigger("special1");
    public static readonly Trigger Special2 = all.Trigger("special2");
    static readonly Lazy<Machine> machine = new(Build);

    public static Machine Machine => machine.Value;

    internal static void Prepare() => Assets.PreparedBy(static () => _ = Machine);

    static Machine Build()
    {
        const float Fade = .25f;
        var clips = FootballerModel.Clips;
        var figure = new Machine(clips.Skeleton, all);
        var move = figure.Layer("movement");
        move.State("wait", clips["idle"]);
        move.State("look", clips["idle_look"]);
        move.State("special1", clips["cheer"]);
        move.State("special2", clips["stretch_2"]);
        move.FromAny("wait", Fade, Idle);
        move.FromAny("special1", Fade, Special1);
        move.FromAny("special2", Fade, Special2);
        move.End("wait", 4, "look", Fade);
        move.End("look", .95f, "wait", Fade);
        move.End("special1", .95f, "wait", Fade);
        move.End("special2", .95f, "wait", Fade);
        return figure;
    }
}
