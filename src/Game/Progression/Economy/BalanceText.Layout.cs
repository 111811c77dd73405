using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

public abstract partial class BalanceText
{
    const float Height = 64;
    const float Type = 38;
    const float Flight = .8f;
    const float Arrives = .3f / Flight;

    /// <summary>A plate with picture and number, as wide as the number wants. Whoever holds it places it by that width.</summary>
    protected static void Build(BalanceText balance, SceneObject owner, Element parent, string icon, Colour tint)
    {
        float margin = balance.ClickMargin / 2 - 50;
        var area = parent.Add(new Element(Place.TopLeft(0, 0, 200, Height)));
        var plate = area.Add(new Shape(Place.Fill(margin, 0, margin, 0), Colours.Dark, 10, Brush.Lean));
        plate.Add(new Image(Place.Left(20, 0, 44, 44), icon, tint));
        balance.group = area;
        balance.clickAreaTr = area;
        balance.text = plate.Add(new Label(Place.Left(76, 0, 100, Height), Role.Number, Type, ""));
        balance.animText = plate.Add(
            new Label(Place.Right(24, 0, 200, Height), Role.Number, Type, "", 1)
            {
                Paragraph = { Outline = 6, OutlineColour = Colours.Ink },
            }
        );
        balance.animator = owner.Add<StateMachine>(m =>
        {
            m.Unscaled = true;
            m.State("still");
            foreach (string way in new[] { "plus", "minus" })
            {
                var trigger = m.Trigger(way);
                m.State(way, Flight, balance.Fly).Call(Arrives, balance.StartLerpEvent);
                m.FromAny(way, trigger);
                m.End(way, "still");
            }
        });
    }

    /// <summary>From below into the number, where it fades.</summary>
    void Fly(float at)
    {
        float way = Pace.EaseOut(at / Arrives);
        animText.Place = animText.Place with { Position = animText.Place.Position with { Y = 84 * (1 - way) } };
        animText.Alpha = at < Arrives ? Math.Min(1, at / Arrives * 3) : 1 - (at - Arrives) / (1 - Arrives) * 2;
        if (at >= 1)
        {
            animText.Shown = false;
        }
    }
}
