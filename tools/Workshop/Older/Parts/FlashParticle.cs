using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Plays camera flashes in the stands at random times, near the left or right edge of a rectangle.</summary>
public sealed class FlashParticle : Component
{
    /// <summary>Width and height of the rectangle in units. Its centre is the parent object.</summary>
    public Vector2 mainRect;

    /// <summary>
    /// Delitel (divisor): the larger the value, the narrower the bands at the edges in which flashes appear.
    /// </summary>
    public float delitel = 16;

    ParticleSystem particles = null!;

    protected override void OnWake()
    {
        particles = Get<ParticleSystem>()!;
        particles.Stopped += Flash;
    }

    protected override void OnStart() => Flash();

    protected override void OnDestroyed() => particles.Stopped -= Flash;

    void Flash()
    {
        float w = mainRect.X / 2;
        float h = mainRect.Y / 2;
        float band = 3 * w / delitel;
        particles.StartDelaySeconds = GameRandom.Range(.5f, 3f);
        Transform.LocalPosition =
            GameRandom.Range(0, 2) == 1
                ? new(GameRandom.Range(w - band, w), GameRandom.Range(-h / 6, h / 8), 0)
                : new(GameRandom.Range(-w, band - w), GameRandom.Range(-h / 4, h / 6), 0);
        particles.Play();
    }
}
