using Engine.Drawing;
using Engine.Interface;
using Strikora.Practice;

namespace Strikora.Tests;

/// <summary>Lists what has appeared, disappeared or moved on the pitch since the last call.</summary>
sealed class Scenery
{
    /// <summary>Height below which figures stand that are drawn only for pictures on screens.</summary>
    const float Ground = -1000;

    Dictionary<string, int> shown = [];
    readonly HashSet<ParticleSystem> flying = [];
    readonly SortedSet<string> begun = new(StringComparer.Ordinal);
    readonly Dictionary<SceneObject, string> places = [];

    /// <summary>
    /// Notes particle systems that have begun to emit. Has to be called after every frame, so that none is missed. Only
    /// the beginning counts, since the duration is random. Effects in the stands are left out, since they are random,
    /// too.
    /// </summary>
    public void Watch()
    {
        foreach (var particles in Renderer.All.OfType<ParticleSystem>())
        {
            if (particles.Count == 0)
            {
                flying.Remove(particles);
            }
            else if (flying.Add(particles) && particles.Get<Particles>() == null)
            {
                begun.Add($"{particles.Object.Name} flies");
            }
        }
    }

    /// <summary>
    /// Lists objects whose number has changed since the last call, in alphabetical order, then the particle systems
    /// that have begun.
    /// </summary>
    public IEnumerable<string> Appearances()
    {
        var before = shown;
        shown = Renderer.All.Where(IsSeen).CountBy(Name).ToDictionary();
        string[] bursts = [.. begun];
        begun.Clear();
        return shown
            .Keys.Union(before.Keys)
            .Where(name => shown.GetValueOrDefault(name) != before.GetValueOrDefault(name))
            .Order(StringComparer.Ordinal)
            .Select(name => shown.GetValueOrDefault(name) is > 0 and var count ? $"{count} {name}" : $"no {name}")
            .Concat(bursts);
    }

    /// <summary>
    /// Lists objects that have moved since the last call. Those that only move along with a parent are left out.
    /// </summary>
    public IEnumerable<string> Moves()
    {
        foreach (var one in Renderer.All.Select(one => one.Object).Distinct())
        {
            for (var mover = one.Transform; mover != null; mover = mover.Parent)
            {
                string place = Place(mover);
                bool hasMoved = places.TryGetValue(mover.Object, out string? before) && before != place;
                places[mover.Object] = place;
                if (hasMoved && mover.Position.Y > Ground)
                {
                    yield return $"{mover.Object.Name} at {place}";
                }
            }
        }
    }

    static bool IsSeen(Renderer one) =>
        one.Transform.Position.Y > Ground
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
    static string Place(Transform one)
    {
        var (at, angles) = (one.LocalPosition, one.LocalAngles);
        string turned = Whole(angles.Y) % 360 == 0 ? "" : $" turned {Whole(angles.Y)}";
        return $"{Whole(at.X)} {Whole(at.Y)} {Whole(at.Z)}{turned}";
    }

    static int Whole(float number) => (int)MathF.Round(number);
}
