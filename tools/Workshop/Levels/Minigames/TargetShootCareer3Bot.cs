using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Kicks low at the standing cone with the most other cones in line with it.</summary>
sealed class TargetShootCareer3Bot : Bot<TargetShootCareer3>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => !Level.station.WasKicked);
        yield return WaitForReaction();
        var standing = Level.targets.Where(cone => !cone.IsMarked).Select(cone => cone.Transform.Position).ToArray();
        var thickest = standing.MaxBy(place => standing.Count(other => MathF.Abs(other.Z - place.Z) < 2));
        yield return KickAt(thickest.WithY(.8f), power: 1);
    }
}
