using Engine.Drawing;
using Engine.Interface;
using Strikora.Practice;

namespace Strikora.Tests;

/// <summary>Tells what has come, gone and moved on the pitch since the last time that somebody asked.</summary>
sealed class Scenery
{
    /// <summary>Whoever is painted for a screen only stands below it.</summary>
    const float Ground = -1000;

    Dictionary<string, int> shown = [];
    readonly HashSet<ParticleSystem> flying = [];
    readonly SortedSet<string> begun = new(StringComparer.Ordinal);
    readonly Dictionary<SceneObject, string> places = [];

    /// <summary>
    /// After every frame, so that no burst is missed. How long one lasts is left to chance, and so is all that the stands
    /// let off.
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

    /// <summary>In alphabetical order, with numbers where there are more of one kind than before, or less.</summary>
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

    /// <summary>Whatever moves along with something else is not named.</summary>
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

    /// <summary>In its parent.</summary>
    static string Place(Transform one)
    {
        var (at, angles) = (one.LocalPosition, one.LocalAngles);
        string turned = Whole(angles.Y) % 360 == 0 ? "" : $" turned {Whole(angles.Y)}";
        return $"{Whole(at.X)} {Whole(at.Y)} {Whole(at.Z)}{turned}";
    }

    static int Whole(float number) => (int)MathF.Round(number);
}
