using System.Globalization;
using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>A rating: its name and its number.</summary>
public sealed class TeamStat
{
    public Label statName = null!, statValue = null!;

    public void SetValue(int val) => statValue.Text = val.ToString(CultureInfo.InvariantCulture);
    public void SetColor(Colour c1, Colour c2) => (statName.Colour, statValue.Colour) = (c1, c2);
}
