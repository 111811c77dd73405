using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

/// <summary>The button that starts a level: with what it costs, or plain.</summary>
public sealed class CoinsButton : Component
{
    public Button button = null!;
    public Label? baseText;
    public Label? baseCoinsText;
    public Label? coinsText;

    /// <summary>Caption and price together.</summary>
    public Element? coinsObj;

    public void SetState(bool interactable, bool gameNode, string baseStr, int fontSize, int playCost)
    {
        button.Enabled = interactable;
        if (baseText != null)
        {
            baseText.Shown = !gameNode;
        }
        if (coinsObj != null)
        {
            coinsObj.Shown = gameNode;
        }
        if (gameNode)
        {
            if (baseCoinsText != null)
            {
                baseCoinsText.Text = baseStr;
            }
            if (coinsText != null)
            {
                coinsText.Text = playCost.ToString(CultureInfo.InvariantCulture);
            }
        }
        else if (baseText != null)
        {
            baseText.Text = baseStr;
            baseText.Paragraph.Type = fontSize;
        }
    }

    public static CoinsButton Build(SceneObject owner, Element parent, Place place, Engine.Drawing.Colour tint)
    {
        var button = parent.Add(new Button(place, "", tint));
        Label Text(Element on, Place where, float size, float align) =>
            on.Add(new Label(where, Role.Display, size, "", align) { Colour = Colours.Ink });
        return owner.Add<CoinsButton>(c =>
        {
            c.button = button;
            c.baseText = Text(button, Place.Fill(24, 0, 24, 0), 60, .5f);
            c.coinsObj = button.Add(new Element(Place.Fill()));
            c.baseCoinsText = Text(c.coinsObj, Place.Fill(24, 0, 210, 0), 60, 1);
            var price = c.coinsObj.Add(new Shape(Place.Right(64, 0, 116, 66), Colours.Ink, 10));
            price.Add(new Image(Place.Left(10, 0, 44, 44), "energy", Colours.Energy));
            c.coinsText = price.Add(
                new Label(Place.Fill(56, 0, 10, 0), Role.Number, 50, "", .5f) { Colour = Colours.Energy }
            );
        });
    }
}
