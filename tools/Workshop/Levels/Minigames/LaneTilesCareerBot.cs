using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class LaneTilesCareerBot : Bot<LaneTilesCareer>
{
    const float Berth = 1.5f;

    protected override IEnumerable Play()
    {
        var tiles = Level.Tiles.Where(tile => tile.IntData == CourseCode.Penalty);
        Hold("Special", Skill.Sprints && Host.ChallengeDef()!.Type == LevelChallengeType.Time);
        yield return Swerve(
            Level.endCheckpoint.Position with
            {
                Z = Me.Position.Z,
            },
            tiles.Select(tile =>
                HazardOf(tile.Transform, new(tile.box.Size.X / 2 + Berth, tile.box.Size.Z / 2 + Berth))
            ),
            pace: Me.Controller.IsSprinting ? 12.3f : 8.2f,
            halfWidth: 20
        );
    }
}
