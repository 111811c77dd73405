using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Kicks hard at the standing dummy that is closest to all others.</summary>
sealed class BowlingCareerBot : Bot<BowlingCareer>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => !Level.station.WasKicked);
        yield return WaitForReaction();
        var standing = Level
            .targets.Where(target => !target.IsMarked)
            .Select(target => target.Transform.Position)
            .ToArray();
        var middle = standing.MinBy(place => standing.Sum(other => MathF.Abs(other.Z - place.Z)));
        yield return KickAt(middle.WithY(2), power: .9f);
    }
}
