using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>The button that starts a match or level. It also shows how much energy this costs.</summary>
public sealed class PlayButton(Place place, Colour colour, int playCost, float fontSize = 60)
    : Button(place, "", colour, fontSize)
{
    const float EnergyIconSize = 44;
    const float GapBeforeCost = 36;
    const float CostBackgroundHeight = 66;
    const float EnergyIconLeft = 10;
    const float CostTextLeft = EnergyIconLeft + EnergyIconSize + 4;
    const float CostTextRightPadding = 18;
    readonly Paragraph number = new()
    {
        Role = TextRole.Number,
        FontSize = 50,
        Text = playCost.ToString(CultureInfo.InvariantCulture),
        Colour = Colours.Energy,
    };

    int cost = playCost;

    /// <summary>Energy that the match or level costs. If it is 0, no cost is shown.</summary>
    public int EnergyCost
    {
        get => cost;
        set
        {
            cost = value;
            number.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    protected override float ExtraContentWidth =>
        cost == 0 ? 0 : GapBeforeCost + CostTextLeft + number.Size.X + CostTextRightPadding;

    protected override void DrawExtraContent(Brush brush, Vector2 leftCentre)
    {
        if (cost == 0)
        {
            return;
        }
        var plate = new Rect(
            leftCentre.X + GapBeforeCost,
            leftCentre.Y - CostBackgroundHeight / 2,
            ExtraContentWidth - GapBeforeCost,
            CostBackgroundHeight
        );
        brush.Box(plate, Colours.DarkBlue, radius: 10);
        brush.Icon(
            "energy",
            new(plate.X + EnergyIconLeft, leftCentre.Y - EnergyIconSize / 2, EnergyIconSize, EnergyIconSize),
            Colours.Energy
        );
        brush.Write(number, new(plate.X + CostTextLeft, leftCentre.Y - number.Size.Y / 2));
    }
}
