using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Cameras that flash in the stands: now and then, somewhere near the left or the right edge of a rectangle.</summary>
public sealed class FlashParticle : Component
{
    /// <summary>Width and height of the rectangle about its parent.</summary>
    public Vector2 mainRect;

    /// <summary>The larger, the narrower the bands at the edges.</summary>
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
        particles.StartDelay = Chance.Range(.5f, 3f);
        Transform.LocalPosition =
            Chance.Range(0, 2) == 1
                ? new(Chance.Range(w - band, w), Chance.Range(-h / 6, h / 8), 0)
                : new(Chance.Range(-w, band - w), Chance.Range(-h / 4, h / 6), 0);
        particles.Play();
    }
}
