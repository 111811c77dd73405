using Engine.Drawing;
using Engine.Interface;
using Strikora.Practice;

namespace Strikora.Tests;

/// <summary>Lists what has appeared, disappeared or moved on the pitch since the last call.</summary>
sealed class SceneChanges
{
    /// <summary>Figures below this height in units are drawn only for portraits.</summary>
    const float PortraitFigureHeight = -1000;

    Dictionary<string, int> visibleCounts = [];
    readonly HashSet<ParticleSystem> activeParticles = [];
    readonly SortedSet<string> startedParticles = new(StringComparer.Ordinal);
    readonly Dictionary<SceneObject, string> lastPositions = [];

    /// <summary>
    /// Notes which particle systems have begun to emit. Has to be called after every frame. Effects in the stands are left
    /// out, since they are random.
    /// </summary>
    public void WatchFrame()
    {
        foreach (var particles in Renderer.All.OfType<ParticleSystem>())
        {
            if (particles.Count == 0)
            {
                activeParticles.Remove(particles);
            }
            else if (activeParticles.Add(particles) && particles.Get<Particles>() == null)
            {
                startedParticles.Add($"{particles.Object.Name} flies");
            }
        }
    }

    /// <summary>
    /// Lists objects whose number has changed since the last call, in alphabetical order, then the particle systems
    /// that have begun.
    /// </summary>
    public IEnumerable<string> DescribeChangedCounts()
    {
        var before = visibleCounts;
        visibleCounts = Renderer.All.Where(IsVisible).CountBy(Name).ToDictionary();
        string[] bursts = [.. startedParticles];
        startedParticles.Clear();
        return visibleCounts
            .Keys.Union(before.Keys)
            .Where(name => visibleCounts.GetValueOrDefault(name) != before.GetValueOrDefault(name))
            .Order(StringComparer.Ordinal)
            .Select(name =>
                visibleCounts.GetValueOrDefault(name) is > 0 and var count ? $"{count} {name}" : $"no {name}"
            )
            .Concat(bursts);
    }

    /// <summary>
    /// Lists objects that have moved since the last call. Those that only move along with a parent are left out.
    /// </summary>
    public IEnumerable<string> DescribeMovements()
    {
        foreach (var one in Renderer.All.Select(one => one.Object).Distinct())
        {
            for (var mover = one.Transform; mover != null; mover = mover.Parent)
            {
                string place = DescribePosition(mover);
                bool hasMoved = lastPositions.TryGetValue(mover.Object, out string? before) && before != place;
                lastPositions[mover.Object] = place;
                if (hasMoved && mover.Position.Y > PortraitFigureHeight)
                {
                    yield return $"{mover.Object.Name} at {place}";
                }
            }
        }
    }

    static bool IsVisible(Renderer one) =>
        one.Transform.Position.Y > PortraitFigureHeight
        && one switch
        {
            ParticleSystem => false,
            SpriteRenderer sprite => sprite.Colour.A > 0,
            ZoneRenderer zone => zone.ShowsOutline || zone.ShowsFill,
            _ => true,
        };

    static string Name(Renderer one) =>
        one switch
        {
            WorldText text => $"\"{text.Text}\"",
            SpriteRenderer sprite => $"{one.Object.Name} in {Hex(sprite.Colour)}",
            ZoneRenderer zone => $"{one.Object.Name} in {Hex(zone.Colour)}",
            _ => one.Object.Name,
        };

    static string Hex(Colour colour) => $"#{colour.R:x2}{colour.G:x2}{colour.B:x2}";

    /// <summary>Describes position and yaw relative to the parent.</summary>
    static string DescribePosition(Transform transform)
    {
        var (at, angles) = (transform.LocalPosition, transform.LocalAngles);
        string turned = RoundToInt(angles.Y) % 360 == 0 ? "" : $" turned {RoundToInt(angles.Y)}";
        return $"{RoundToInt(at.X)} {RoundToInt(at.Y)} {RoundToInt(at.Z)}{turned}";
    }

    static int RoundToInt(float number) => (int)MathF.Round(number);
}
