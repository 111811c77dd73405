using System.Runtime.CompilerServices;
using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Sparks, confetti and smoke must fly where the player can see them, and not be gone at once.</summary>
sealed class SparkWatcher(Picture picture) : Watcher
{
    /// <summary>So much of a burst must be in the picture at one time.</summary>
    const float EnoughOfIt = .25f;

    /// <summary>A shorter flash isn't noticed.</summary>
    const int FewestFrames = 10;

    /// <summary>What is older when it shows has only been hidden for a while.</summary>
    const float Youth = .1f;

    readonly ConditionalWeakTable<ParticleSystem, string> names = [];

    /// <summary>Several that go off together are one effect, of which the player must see some part.</summary>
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
            burst.Frames < FewestFrames ? $"are gone after {Seconds(burst.Frames)}"
            : burst.Framed < FewestFrames ? $"fly out of sight, at {burst.Place:0}"
            : "fly behind what lies over the pitch";
        Tell($"the sparks of {burst.Name} {why}");
    }

    /// <summary>From the first particle to the last.</summary>
    sealed class Burst(string name)
    {
        bool isFramed;
        bool isSeen;

        public string Name => name;
        public ParticleSystem? Last { get; set; }
        public Vector3 Place => Last?.Transform.Position ?? default;

        /// <summary>It was switched off or has gone with its scene.</summary>
        public bool HasLeft => Last is { Count: > 0 } or { IsDestroyed: true };

        /// <summary>Some particle has flown in the last frame.</summary>
        public bool IsOn { get; private set; }
        public int Frames { get; private set; }

        /// <summary>Frames in which enough of it was in the picture.</summary>
        public int Framed { get; private set; }

        /// <summary>Frames in which, besides, nothing lay over it.</summary>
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
