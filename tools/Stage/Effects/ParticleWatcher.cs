using System.Runtime.CompilerServices;
using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Checks that sparks, confetti and smoke fly where the player can see them, and for long enough.</summary>
sealed class ParticleWatcher(PitchVisibility visibility) : EffectWatcher
{
    /// <summary>Fraction of a burst's particles that must be in the picture at the same time.</summary>
    const float MinVisibleFraction = .25f;

    /// <summary>Frames for which a burst must be visible. A shorter one isn't noticed.</summary>
    const int MinVisibleFrames = 10;

    /// <summary>
    /// A burst is new if its newest particle has at most this age in seconds. An older particle shows that the burst was
    /// only hidden for a while.
    /// </summary>
    const float MaxNewBurstAge = .1f;

    readonly ConditionalWeakTable<ParticleSystem, string> names = [];

    /// <summary>
    /// The current bursts by name. Several particle systems of the same name count as one burst, since it is enough if the
    /// player sees one of them.
    /// </summary>
    readonly Dictionary<string, Burst> bursts = [];

    public override void Look()
    {
        foreach (var burst in bursts.Values)
        {
            burst.BeginFrame();
        }
        foreach (var system in World.FindAll<ParticleSystem>())
        {
            if (system.Count > 0 && FindBurst(system) is { } burst)
            {
                Watch(system, burst);
            }
        }
        foreach (var (name, burst) in bursts)
        {
            if (!burst.IsActive)
            {
                if (!burst.WasRemoved)
                {
                    Judge(burst);
                }
                bursts.Remove(name);
            }
        }
    }

    Burst? FindBurst(ParticleSystem system)
    {
        string name = names.GetValue(system, ReportNames.PathOf);
        if (!bursts.TryGetValue(name, out var burst) && system.Particles[^1].AgeSeconds < MaxNewBurstAge)
        {
            bursts[name] = burst = new(name);
        }
        return burst;
    }

    void Watch(ParticleSystem system, Burst burst)
    {
        int framed = 0;
        int seen = 0;
        foreach (var particle in system.Particles)
        {
            bool isFramed = PitchVisibility.IsInPicture(particle.Position);
            framed += isFramed ? 1 : 0;
            seen += isFramed && visibility.IsVisible(particle.Position) ? 1 : 0;
        }
        float enough = MinVisibleFraction * system.Count;
        burst.CountFrame(framed >= enough, seen >= enough);
        burst.LatestActiveSystem = system;
    }

    void Judge(Burst burst)
    {
        if (burst.VisibleFrames >= MinVisibleFrames)
        {
            return;
        }
        string why =
            burst.ActiveFrames < MinVisibleFrames ? $"disappear after {FormatSeconds(burst.ActiveFrames)}"
            : burst.FramesInPicture < MinVisibleFrames ? $"fly outside the picture, at {burst.Position:0}"
            : "fly behind an element of the interface";
        Report($"the particles of {burst.Name} {why}");
    }

    sealed class Burst(string name)
    {
        bool isInPicture;
        bool isVisible;

        public string Name => name;
        public ParticleSystem? LatestActiveSystem { get; set; }
        public Vector3 Position => LatestActiveSystem?.Transform.Position ?? default;

        /// <summary>Whether the burst was switched off or removed with its scene, so that it can't be judged.</summary>
        public bool WasRemoved => LatestActiveSystem is { Count: > 0 } or { IsDestroyed: true };

        /// <summary>Whether any particle was in the air in the last frame.</summary>
        public bool IsActive { get; private set; }
        public int ActiveFrames { get; private set; }

        /// <summary>Frames in which enough particles were in the picture.</summary>
        public int FramesInPicture { get; private set; }

        /// <summary>Frames in which enough particles were in the picture and not covered.</summary>
        public int VisibleFrames { get; private set; }

        public void BeginFrame() => IsActive = isInPicture = isVisible = false;

        public void CountFrame(bool inPicture, bool visible)
        {
            ActiveFrames += IsActive ? 0 : 1;
            FramesInPicture += inPicture && !isInPicture ? 1 : 0;
            VisibleFrames += visible && !isVisible ? 1 : 0;
            IsActive = true;
            isInPicture |= inPicture;
            isVisible |= visible;
        }
    }
}
