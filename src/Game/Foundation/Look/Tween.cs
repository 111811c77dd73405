namespace Strikora.Foundation.Look;

/// <summary>Easing functions, and a coroutine that runs an animation.</summary>
public static class Tween
{
    /// <summary>
    /// Runs an animation from progress 0 to 1. The speed is the progress per second: <c>yield return this.Interpolate(3, t
    /// => ...)</c>.
    /// </summary>
    public static Wait Interpolate(this Component owner, float speed, Action<float> setProgress) =>
        Wait.For(owner.Run(RunInterpolation(speed, setProgress)));

    /// <summary>Easing function: fast at the start, slow at the end.</summary>
    public static float EaseOut(float t) => Maths.Sin(Maths.Clamp01(t) * MathF.PI / 2);

    /// <summary>Easing function: slow at the start and at the end.</summary>
    public static float EaseInOut(float t) => Maths.SmoothStep(0, 1, EaseOut(t));

    /// <summary>Rises from 0 to 1 in the first half and falls back to 0 in the second.</summary>
    public static float Triangle(float t) => Maths.PingPong(2 * Maths.Clamp01(t), 1);

    /// <summary>
    /// Brightness of a flash: it rises quickly to 1 in the middle of the animation and fades out more slowly.
    /// </summary>
    public static float Flash(float t) => Maths.Clamp01(t < .5f ? 1 - (.5f - t) / .1f : 1 - (t - .5f) / .25f);

    static IEnumerator<Wait> RunInterpolation(float speed, Action<float> setProgress)
    {
        float t = 0;
        setProgress(t);
        while (t < 1)
        {
            yield return Wait.NextFrame;
            t = Math.Min(1, t + speed * Time.Delta);
            setProgress(t);
        }
    }
}
