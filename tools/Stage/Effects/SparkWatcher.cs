using System.Runtime.CompilerServices;
using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Checks that sparks, confetti and smoke fly where the player can see them, and for long enough.</summary>
sealed class SparkWatcher(Picture picture) : Watcher
{
    /// <summary>Fraction of a burst's particles that must be in the picture at the same time.</summary>
    const float EnoughOfIt = .25f;

    /// <summary>Frames for which a burst must be visible. A shorter one isn't noticed.</summary>
    const int FewestFrames = 10;

    /// <summary>
    /// Age in seconds up to which the newest particle belongs to a new burst. An older one was only hidden for a while.
    /// </summary>
    const float Youth = .1f;

    readonly ConditionalWeakTable<ParticleSystem, string> names = [];

    /// <summary>
    /// The current bursts by name. Particle systems of the same name that go off together are one burst, of which the
    /// player must see some part.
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
            if (system.Count > 0 && BurstOf(system) is { } burst)
            {
                Watch(system, burst);
            }
        }
        foreach (var (name, burst) in bursts)
        {
            if (!burst.IsOn)
            {
                if (!burst.HasLeft)
                {
                    Judge(burst);
                }
                bursts.Remove(name);
            }
        }
    }

    Burst? BurstOf(ParticleSystem system)
    {
        string name = names.GetValue(system, Names.Of);
        if (!bursts.TryGetValue(name, out var burst) && system.Particles[^1].Age < Youth)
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
            bool isFramed = Picture.Frames(particle.Place);
            framed += isFramed ? 1 : 0;
            seen += isFramed && picture.Shows(particle.Place) ? 1 : 0;
        }
        float enough = EnoughOfIt * system.Count;
        burst.Note(framed >= enough, seen >= enough);
        burst.Last = system;
    }

    void Judge(Burst burst)
    {
        if (burst.Seen >= FewestFrames)
        {
            return;
        }
        string why =
            burst.Frames < FewestFrames ? $"disappear after {Seconds(burst.Frames)}"
            : burst.Framed < FewestFrames ? $"fly outside the picture, at {burst.Place:0}"
            : "fly behind an element of the interface";
        Tell($"the particles of {burst.Name} {why}");
    }

    /// <summary>A burst of particles, from its first particle to its last.</summary>
    sealed class Burst(string name)
    {
        bool isFramed;
        bool isSeen;

        public string Name => name;
        public ParticleSystem? Last { get; set; }
        public Vector3 Place => Last?.Transform.Position ?? default;

        /// <summary>Whether the burst was switched off or removed with its scene, so that it can't be judged.</summary>
        public bool HasLeft => Last is { Count: > 0 } or { IsDestroyed: true };

        /// <summary>Whether any particle was in the air in the last frame.</summary>
        public bool IsOn { get; private set; }
        public int Frames { get; private set; }

        /// <summary>Frames in which enough particles were in the picture.</summary>
        public int Framed { get; private set; }

        /// <summary>Frames in which enough particles were in the picture and not covered.</summary>
        public int Seen { get; private set; }

        public void BeginFrame() => IsOn = isFramed = isSeen = false;

        public void Note(bool framed, bool seen)
        {
            Frames += IsOn ? 0 : 1;
            Framed += framed && !isFramed ? 1 : 0;
            Seen += seen && !isSeen ? 1 : 0;
            IsOn = true;
            isFramed |= framed;
            isSeen |= seen;
        }
    }
}
