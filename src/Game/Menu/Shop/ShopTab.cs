using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A tab above the shop's shelf.</summary>
public sealed record ShopTab(int Number, Pressable Button, Label Label)
{
    static readonly TextStyle activeStyle = TextStyle.Title.WithSize(50);
    static readonly TextStyle inactiveStyle = TextStyle.LargeRow.InCapitals;

    public void SetTabText(bool active)
    {
        var style = active ? activeStyle : inactiveStyle;
        Label.Paragraph.Role = style.Role;
        Label.Paragraph.FontSize = style.Size;
        Label.Colour = active ? Colours.Career : Colour.White;
    }
}
