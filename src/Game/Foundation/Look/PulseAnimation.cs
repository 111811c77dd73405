using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>Makes an element grow and shrink slightly, to draw attention to it.</summary>
public sealed class PulseAnimation : Component
{
    const float Period = 1.2f;
    const float Growth = .035f;

    public required Element element;

    protected override void OnUpdate()
    {
        if (element.Visible)
        {
            element.Scale = new(1 + Growth * (1 - Maths.Cos((float)Time.UnscaledNow * MathF.Tau / Period)) / 2);
        }
    }
}
