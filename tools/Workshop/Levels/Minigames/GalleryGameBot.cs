using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>
/// Kicks at the nearest target. In levels that count points, a bot with good aim chooses the target with the most
/// points.
/// </summary>
sealed class GalleryGameBot : Bot<GalleryGame>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => !Level.station.WasKicked);
        yield return WaitForReaction();
        var standing = Level.targets.Where(target => !target.IsMarked).Select(GalleryGame.ZoneOf);
        bool isGreedy = Skill.AimErrorDegrees < 3 && CurrentGame.ChallengeDef()!.Type == LevelChallengeType.Score;
        var zone = isGreedy
            ? standing.MaxBy(zone => zone.IntData)
            : standing.MinBy(zone => Distance(zone.Position, Ball.Position));
        yield return KickAt(zone!.Position, power: 1);
    }
}
