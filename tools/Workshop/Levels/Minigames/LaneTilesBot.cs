using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class LaneTilesBot : Bot<LaneTilesCareer>
{
    protected override IEnumerable Play()
    {
        var tiles = Level.Tiles.Where(tile => tile.IntData == CourseCode.Penalty);
        Hold("Special", Skill.Sprints && Host.ChallengeDef()!.Type == LevelChallengeType.Time);
        yield return Swerve(
            Level.endCheckpoint.Position with
            {
                Z = Me.Position.Z,
            },
            tiles.Select(tile => HazardOf(tile.Transform, new(6.5f, 5))),
            pace: Me.Controller.IsSprinting ? 12.3f : 8.2f,
            halfWidth: 20
        );
    }
}
