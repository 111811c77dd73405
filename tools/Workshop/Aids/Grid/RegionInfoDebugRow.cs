using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>A row with a name and its value. True and positive values are green, false and negative ones red.</summary>
sealed class RegionInfoDebugRow : Element
{
    const string ValTrue = "True";
    const string ValFalse = "False";

    static readonly Colour baseColor = Colour.White;
    static readonly Colour green = new(70, 230, 100);
    static readonly Colour red = new(255, 90, 80);

    readonly Label label;
    readonly Label val;

    public RegionInfoDebugRow(Place place)
        : base(place)
    {
        label = this.AddLabel(Place.Fill(right: 70), TextStyle.Caption);
        val = this.AddLabel(Place.Fill(), TextStyle.Caption, TextAlign.Right);
    }

    public void SetLabel(string lb, string v = "0")
    {
        label.Text = lb;
        val.Text = v;
    }

    public void SetValue(bool v)
    {
        val.Text = v ? ValTrue : ValFalse;
        val.Colour = v ? green : red;
    }

    public void SetValue(int v)
    {
        val.Text = v.ToString(CultureInfo.InvariantCulture);
        val.Colour = v switch
        {
            > 0 => green,
            < 0 => red,
            _ => baseColor,
        };
    }
}
