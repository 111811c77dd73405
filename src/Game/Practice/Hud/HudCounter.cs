using Engine.Interface;

namespace Strikora.Practice;

/// <summary>A panel with a number. When the number changes, it is drawn larger for a moment.</summary>
public sealed class HudCounter(Place place, Colour colour) : Shape(place, colour, 12, Brush.DefaultSlant)
{
    const float PulseSeconds = .25f;
    const float PulseGrowthFraction = .3f;

    int? shownValue;
    float secondsSinceChange = PulseSeconds;

    public Label NumberLabel { get; set; } = null!;

    public void Show(int value, int? total = null)
    {
        if (value == shownValue)
        {
            return;
        }
        secondsSinceChange = shownValue == null ? PulseSeconds : 0;
        shownValue = value;
        NumberLabel.Text = total == null ? $"{value}" : $"{value}/{total}";
        NumberLabel.Place = NumberLabel.Place.WithPivot(
            NumberLabel.Paragraph.PreferredSize.X / NumberLabel.Size.X / 2,
            .5f
        );
    }

    protected override void OnUpdate(float seconds)
    {
        secondsSinceChange = MathF.Min(PulseSeconds, secondsSinceChange + seconds);
        NumberLabel.Scale = new(1 + PulseGrowthFraction * Maths.Sin(secondsSinceChange / PulseSeconds * MathF.PI));
    }
}
