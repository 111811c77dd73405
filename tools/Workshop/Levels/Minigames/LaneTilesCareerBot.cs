using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class LaneTilesCareerBot : Bot<LaneTilesCareer>
{
    const float MinTileDistance = 1.5f;

    protected override IEnumerable Play()
    {
        var tiles = Level.Tiles.Where(tile => tile.IntData == CourseZoneCode.Penalty);
        Hold("Special", Skill.CanSprint && CurrentGame.ChallengeDef()!.Type == LevelChallengeType.Time);
        yield return AvoidHazards(
            Level.endCheckpoint.Position with
            {
                Z = Me.Position.Z,
            },
            tiles.Select(tile =>
                SeeHazard(
                    tile.Transform,
                    new(tile.box.Size.X / 2 + MinTileDistance, tile.box.Size.Z / 2 + MinTileDistance)
                )
            ),
            speed: Me.Controller.IsSprinting ? 12.3f : 8.2f,
            halfWidth: 20
        );
    }
}
