using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The green tick on something that was claimed or bought. It can appear in an animation, with a glow and a wave.
/// </summary>
public sealed class DoneBadge : Element
{
    const float MaxScale = 1.5f;

    readonly Image doneGlow;
    readonly Ring doneWave;
    readonly Element doneCheckMark;

    public DoneBadge(Place place)
        : base(place)
    {
        float size = place.Size.X;
        doneGlow = Add(new Image(Place.Centre(0, 0, 3 * size, 3 * size), "glow"));
        doneWave = Add(new Ring(Place.Centre(0, 0, 2 * size, 2 * size), Colour.White, size / 14));
        doneCheckMark = Add(new Shape(Place.Fill(), Colour.White, size / 2));
        float edge = MathF.Round(size / 16);
        doneCheckMark.Add(new Shape(Place.Inset(edge), Colours.Done, size / 2 - edge));
        doneCheckMark.Add(new Image(Place.Centre(0, 0, .6f * size, .6f * size), "check"));
        Set(done: false);
    }

    /// <summary>Shows or hides the badge at once, without the animation.</summary>
    public void Set(bool done)
    {
        Shown = done;
        doneGlow.Alpha = 0;
        doneWave.Alpha = 0;
        doneCheckMark.Alpha = 1;
        doneCheckMark.Scale = Vector2.One;
    }

    /// <summary>Plays the animation in which the badge appears, as a coroutine of the given component.</summary>
    /// <param name="onTickInPlace">
    /// Called when the tick is in place. The caller can then continue before the wave has faded out.
    /// </param>
    public Wait PlayAppearance(Component owner, float growSpeed, float settleSpeed, Action? onTickInPlace = null) =>
        Wait.For(owner.Run(AnimateAppearance(owner, growSpeed, settleSpeed, onTickInPlace)));

    IEnumerator<Wait> AnimateAppearance(Component owner, float growSpeed, float settleSpeed, Action? onTickInPlace)
    {
        Set(done: true);
        yield return owner.Interpolate(
            growSpeed,
            t =>
            {
                doneCheckMark.Alpha = Maths.Clamp01(2 * t);
                doneCheckMark.Scale = new(MaxScale * Tween.EaseInOut(t));
            }
        );
        yield return owner.Interpolate(
            settleSpeed,
            t =>
            {
                doneGlow.Alpha = Maths.Clamp01(2 * t);
                doneCheckMark.Scale = new(Maths.Lerp(MaxScale, 1, Tween.EaseInOut(t)));
            }
        );
        onTickInPlace?.Invoke();
        yield return owner.Interpolate(
            1,
            t =>
            {
                doneGlow.Alpha = Maths.Clamp01(1 - 3 * t);
                doneWave.Alpha = 1 - Tween.EaseOut(t);
                doneWave.Scale = new(Maths.Lerp(.5f, MaxScale, Tween.EaseOut(t)));
            }
        );
    }
}
