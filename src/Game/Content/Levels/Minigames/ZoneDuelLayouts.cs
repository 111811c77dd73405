using Strikora.Foundation.Look;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layouts of the game with a field of dummies and of the game with attackers around the centre.</summary>
static class ZoneDuelLayouts
{
    const float DummyZoneSize = 2.6f;
    const float CentreSize = 8;
    const float AttackerDistance = 23;
    const float NearAttackerDistance = 12;

    /// <summary>
    /// Positions of the dummies, as (x, z). Three pairs stand in line, so that one well-hit dummy knocks over the next.
    /// </summary>
    static readonly Vector2[] dummyPositions =
    [
        new(-8.6f, -7.7f),
        new(-16.3f, -13.4f),
        new(-19.2f, 5.8f),
        new(-7.7f, 14.4f),
        new(7.7f, 12.5f),
        new(17.3f, 12.5f),
        new(19.2f, -3.8f),
        new(13.4f, -13.4f),
    ];

    public static void BuildDummies(SceneObject root)
    {
        var targets = Array.ConvertAll(
            dummyPositions,
            place => root.AddLooseDummy(place.X, place.Y, yaw: 180, mass: 4)
        );
        root.AddZone(DummyKnockCareer.BadZone, -9, 4, 5, 5).MakeRed();
        root.AddZone(DummyKnockCareer.BadZone, 9, 1, 5, 5).MakeRed();
        root.Add(
            new DummyKnockCareer
            {
                zoneCheckpoint = root.AddPlayingArea(DummyKnockCareer.BorderZone, 56, 46),
                panaci = targets,
                cps = Array.ConvertAll(targets, AddDummyZone),
            }
        );
    }

    public static void BuildCentreDefence(SceneObject root) =>
        root.Add(
            new ProtectTheMidCareer
            {
                zoneCheckpoint = root.AddPlayingArea(ProtectTheMidCareer.BorderZone, 54, 48),
                midCheckpoint = root.AddZone(ProtectTheMidCareer.CentreZone, 0, 0, CentreSize, CentreSize),
                enemyPositions = AddAttackerSpots(root),
                spotlight = GroundMarks
                    .AddMark(
                        root.Transform,
                        "Spotlight",
                        GroundMarks.TacklerRing,
                        Colours.Shop,
                        new(6),
                        new(0, .06f, 0)
                    )
                    .Hidden(),
            }
        );

    /// <summary>
    /// Adds the attackers' spots. The two at the sides are much closer to the centre, so these attackers need a quick
    /// reaction.
    /// </summary>
    static Transform[] AddAttackerSpots(SceneObject root)
    {
        var spots = root.AddCircleOfSpots(8, AttackerDistance, firstYaw: 90);
        spots[0].Position *= NearAttackerDistance / AttackerDistance;
        spots[spots.Length / 2].Position *= NearAttackerDistance / AttackerDistance;
        return spots;
    }

    static PratciseCheckpoint AddDummyZone(Target dummy)
    {
        var zone = dummy
            .Object.AddZone(
                DummyKnockCareer.StandingDummy,
                0,
                0,
                DummyZoneSize,
                DummyZoneSize,
                2 * PropModels.DummyOriginHeight
            )
            .MakeInvisible();
        zone.Transform.LocalPosition = -Vector3.UnitY * PropModels.DummyOriginHeight;
        zone.Object.Layer = Layers.FluffZone;
        zone.CheckpointType = CheckpointType.Panak;
        return zone;
    }
}
