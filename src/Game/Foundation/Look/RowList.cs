using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A list of rows of one height that scrolls up and down; its lower edge fades while more follows.</summary>
public sealed class RowList : ScrollView
{
    const float FadeHeight = 70;

    readonly float step;
    readonly float margin;
    readonly Shape fade;

    /// <param name="step">From one row's top to the next one's.</param>
    /// <param name="margin">Room above the first row and below the last.</param>
    /// <param name="ground">What lies behind the lower edge.</param>
    public RowList(Place place, float step, float margin, Colour ground)
        : base(place, new(0, 1))
    {
        this.step = step;
        this.margin = margin;
        fade = Add(new Shape(Place.BottomRow(0, 0, 0, FadeHeight), Fill.Down(ground.Fade(0), ground)));
    }

    /// <summary>Moves a row to a position in the list, or between two.</summary>
    public void Put(Element row, float position) =>
        row.Place = row.Place with
        {
            Position = row.Place.Position with { Y = margin + position * step + row.Place.Size.Y * row.Place.Pivot.Y },
        };

    public void SetCount(int count) => Content.Place = Content.Place with { Size = new(0, count * step + 2 * margin) };

    public void ToTop()
    {
        Stop();
        Offset = default;
    }

    public void Centre(Element row)
    {
        Stop();
        this.ScrollToCenter(row, 1);
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        fade.Alpha = Maths.Clamp01((Room.Y - Offset.Y) / FadeHeight);
    }
}
