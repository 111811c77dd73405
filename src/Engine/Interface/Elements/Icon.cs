using Engine.Drawing;

namespace Engine.Interface;

/// <summary>An icon, crest or flag from the atlas.</summary>
public class Icon(Place place, string name, Colour? colour = null) : Element(place)
{
    public string Name { get; set; } = name;
    public Colour Colour { get; set; } = colour ?? Colour.White;

    protected override void Draw(Brush brush) => brush.Icon(Name, new(0, 0, Size.X, Size.Y), Colour);
}
