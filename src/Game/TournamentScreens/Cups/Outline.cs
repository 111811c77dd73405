namespace Strikora.TournamentScreens;

/// <summary>The edge of a round node, a card or a button.</summary>
public readonly record struct Outline(Rect Bounds, float Radius, float Slant)
{
    public static Outline Circle(Vector2 centre, float diameter) =>
        new(Rect.CentredAt(centre, diameter, diameter), diameter / 2, Slant: 0);

    /// <summary>The same shape, larger by a gap on every side.</summary>
    public Outline ExpandedBy(float gap) => new(Bounds.Inset(-gap), Radius + gap, Slant);
}
