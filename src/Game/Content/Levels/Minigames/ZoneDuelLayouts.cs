using Strikora.Foundation.Look;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layouts of the game with a field of dummies and of the game with attackers around the centre.</summary>
static class ZoneDuelLayouts
{
    const float DummyZoneSize = 2.6f;
    const float CentreZoneSize = 8;
    const float AttackerDistanceFromCentre = 23;
    const float SideAttackerDistanceFromCentre = 12;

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

    public static void BuildDummyGame(SceneObject root)
    {
        var targets = Array.ConvertAll(
            dummyPositions,
            place => root.AddLooseDummy(place.X, place.Y, yaw: 180, mass: 4)
        );
        root.AddZone(DummyKnockCareer.ForbiddenZoneCode, -9, 4, 5, 5).MakeRed();
        root.AddZone(DummyKnockCareer.ForbiddenZoneCode, 9, 1, 5, 5).MakeRed();
        root.Add(
            new DummyKnockCareer
            {
                zoneCheckpoint = root.AddPlayingArea(DummyKnockCareer.BorderZoneCode, 56, 46),
                panaci = targets,
                cps = Array.ConvertAll(targets, AddDummyZone),
            }
        );
    }

    public static void BuildCentreDefenceGame(SceneObject root) =>
        root.Add(
            new ProtectTheMidCareer
            {
                zoneCheckpoint = root.AddPlayingArea(ProtectTheMidCareer.BorderZoneCode, 54, 48),
                midCheckpoint = root.AddZone(ProtectTheMidCareer.CentreZoneCode, 0, 0, CentreZoneSize, CentreZoneSize),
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
    /// Adds the attackers' starting positions. The two at the sides are much closer to the centre, so the user must react
    /// quickly to their attacks.
    /// </summary>
    static Transform[] AddAttackerSpots(SceneObject root)
    {
        var spots = root.AddCircleOfSpots(8, AttackerDistanceFromCentre, firstYaw: 90);
        spots[0].Position *= SideAttackerDistanceFromCentre / AttackerDistanceFromCentre;
        spots[spots.Length / 2].Position *= SideAttackerDistanceFromCentre / AttackerDistanceFromCentre;
        return spots;
    }

    static PratciseCheckpoint AddDummyZone(Target dummy)
    {
        var zone = dummy
            .Object.AddZone(
                DummyKnockCareer.StandingDummyCode,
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
