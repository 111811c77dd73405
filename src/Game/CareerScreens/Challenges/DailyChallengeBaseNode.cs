using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>
/// A node on the map of the daily challenges. If it is worth playing again, it has a repeat icon, which rotates from
/// time to time.
/// </summary>
public abstract class DailyChallengeBaseNode : MapNode
{
    const float IconRotationIntervalSeconds = 6.5f;
    const float IconRotationSeconds = .8f;

    readonly Shape repeatable;
    float repeatAnimTimer;

    protected DailyChallengeBaseNode(Place place, Colour colour)
        : base(default, colour)
    {
        Place = place;
        repeatable = AddCornerIcon(Colours.Active, "repeat");
    }

    public bool IsRepeatable
    {
        get => repeatable.Shown;
        protected set => repeatable.Shown = value;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        repeatAnimTimer = (repeatAnimTimer + seconds) % IconRotationIntervalSeconds;
        RepeatAnimation(
            Maths.Clamp01((repeatAnimTimer - IconRotationIntervalSeconds + IconRotationSeconds) / IconRotationSeconds)
        );
    }

    /// <summary>Adds a small round icon at the upper right of the node.</summary>
    protected Shape AddCornerIcon(Colour colour, string icon)
    {
        var disc = Add(new Shape(Place.Centre(52, -52, 52, 52), Colour.White, 26));
        disc.Add(new Shape(Place.Inset(4), colour, 22));
        disc.Add(new Image(Place.Centre(0, 0, 30, 30), icon));
        return disc;
    }

    /// <summary>
    /// Rotates the repeat icon once and pulses it twice while <paramref name="share"/> runs from 0 to 1.
    /// </summary>
    void RepeatAnimation(float share)
    {
        repeatable.Rotation = 360 * Tween.EaseInOut(share);
        repeatable.Scale = new(1 + .25f * MathF.Abs(Maths.Sin(share * MathF.Tau)));
    }
}
