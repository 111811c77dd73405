using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A line of text in a bubble. It appears on request and fades out by itself.</summary>
public sealed class BriefHint : Element
{
    const float ShownSeconds = 2.5f;
    const float FadeTime = .25f;

    readonly Label label;
    float timeLeft;

    public BriefHint(Place place)
        : base(place)
    {
        Shown = false;
        Add(new Shape(Place.Fill(), Colours.DarkBlue, radius: 12) { ShadowBlur = 14 });
        label = this.AddLabel(Place.Fill(left: 20, right: 20), TextStyle.SmallRow, TextAlign.Centre);
    }

    public void Show(string text)
    {
        label.Text = text;
        timeLeft = ShownSeconds;
        Shown = true;
        SlideIn(0, 24);
    }

    protected override void OnUpdate(float seconds)
    {
        timeLeft -= seconds;
        Alpha = Maths.Clamp01(timeLeft / FadeTime);
        Shown = timeLeft > 0;
    }
}
