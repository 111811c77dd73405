using Engine.Interface;

namespace Strikora.TournamentScreens;

/// <summary>The edge of a round node, a card or a button.</summary>
public readonly record struct Outline(Area Area, float Radius, float Lean)
{
    public static Outline Circle(Vector2 middle, float diameter) =>
        new(Area.Around(middle, diameter, diameter), diameter / 2, Lean: 0);

    /// <summary>The same shape, larger by a gap on every side.</summary>
    public Outline Outset(float gap) => new(Area.Inset(-gap), Radius + gap, Lean);
}
