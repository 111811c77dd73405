using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Smoke, confetti or camera flashes at one position in the stands. Confetti and flashes repeat at random intervals.
/// </summary>
public sealed class Particles : Component
{
    static readonly Colour smokeEndColour = Colour.FromFloats(.5f, .5f, .5f);

    // A random source of its own, so that effects don't change the course of a seeded match.
    static Random random = new(11);

    public CrowdParticleType type;

    /// <summary>Whether the particles are on the left side and have the colour of the team there.</summary>
    public bool leftSide;

    ParticleSystem? ps;
    bool stopped = true;

    static Particles() => Caches.Register(() => random = new(11));

    protected override void OnWake()
    {
        Setup();
        ps?.Stopped += PlayAgain;
    }

    protected override void OnDestroyed() => ps?.Stopped -= PlayAgain;

    /// <summary>Finds the particle system, without setting a team's colour.</summary>
    public void Setup() => ps ??= Get<ParticleSystem>();

    public void Setup(Colour leftSmokeColor, Colour rightSmokeColor)
    {
        if (ps == null)
        {
            return;
        }
        var colour = (leftSide ? leftSmokeColor : rightSmokeColor).WithAlpha(1);
        if (type == CrowdParticleType.Smoke)
        {
            SetSmokeColor(colour, smokeEndColour);
        }
        else if (type == CrowdParticleType.Konfety)
        {
            ps.StartColour = colour;
        }
    }

    public void SetSmokeColor(Colour colorFrom, Colour colorTo)
    {
        if (type == CrowdParticleType.Smoke && ps != null)
        {
            ps.ColourOverLifetime = new([(0, colorFrom), (1, colorTo)], [(0, 1), (.5f, .8f), (1, 0)]);
        }
    }

    public void Play()
    {
        stopped = false;
        if (ps == null)
        {
            return;
        }
        if (type != CrowdParticleType.Smoke)
        {
            ps.StartDelaySeconds = .5f + random.NextSingle() * 2.5f;
        }
        ps.Play();
    }

    /// <summary>
    /// Stops the effect and removes its particles at once, because the camera may next be in the middle of them.
    /// </summary>
    public void Stop()
    {
        stopped = true;
        if (ps == null)
        {
            return;
        }
        ps.Stop();
        ps.Clear();
    }

    void PlayAgain()
    {
        if (!stopped)
        {
            Play();
        }
    }
}
