using Strikora.Foundation.Look;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>The field of dummies, and the ring of attackers round the centre.</summary>
static class ZoneDuelLayouts
{
    const float DummyZoneSize = 2.6f;

    /// <summary>Three pairs stand in line, so that one well-struck dummy fells the next.</summary>
    static readonly Vector2[] dummies =
    [
        new(-9, -8),
        new(-17, -14),
        new(-20, 6),
        new(-8, 15),
        new(8, 13),
        new(18, 13),
        new(20, -4),
        new(14, -14),
    ];

    public static void BuildDummies(SceneObject root)
    {
        var targets = Array.ConvertAll(dummies, place => root.AddLooseDummy(place.X, place.Y, yaw: 180, mass: 4));
        root.AddZone(DummyKnockCareer.Bad, -9, 4, 5, 5).Red();
        root.AddZone(DummyKnockCareer.Bad, 9, 1, 5, 5).Red();
        root.Add(
            new DummyKnockCareer
            {
                zoneCheckpoint = root.AddPlayingArea(DummyKnockCareer.Border, 56, 46),
                panaci = targets,
                cps = Array.ConvertAll(targets, AddDummyZone),
            }
        );
    }

    public static void BuildCentre(SceneObject root) =>
        root.Add(
            new ProtectTheMidCareer
            {
                zoneCheckpoint = root.AddPlayingArea(ProtectTheMidCareer.Border, 54, 48),
                midCheckpoint = root.AddZone(ProtectTheMidCareer.Centre, 0, 0, 8, 8),
                enemyPositions = root.AddCircleOfSpots(8, radius: 22, firstYaw: 22.5f),
                spotlight = GroundMarks.Lay(root.Transform, "Spotlight", GroundMarks.Tackler, Colours.Shop, 6, .06f),
            }
        );

    static PratciseCheckpoint AddDummyZone(Target dummy)
    {
        var zone = dummy
            .Object.AddZone(DummyKnockCareer.Standing, 0, 0, DummyZoneSize, DummyZoneSize, 2 * LevelProps.DummyMiddle)
            .Unseen();
        zone.Transform.LocalPosition = -Vector3.UnitY * LevelProps.DummyMiddle;
        zone.Object.Layer = Layers.FluffZone;
        zone.CheckpointType = CheckpointType.Panak;
        return zone;
    }
}
