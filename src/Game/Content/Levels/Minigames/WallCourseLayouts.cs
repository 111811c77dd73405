using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layouts of the career's two special levels in which a red wall moves towards the player.</summary>
static class WallCourseLayouts
{
    const int RedZoneCode = 0;
    const float LaneHalfWidth = 16;

    public static void BuildDeathOfWall(SceneObject root)
    {
        const float StartX = -42;
        const float FinishX = 66;
        const float BeatEnd = 12;

        // Distance in units between the player's start and the wall. It gives a player who never sprints time to let one or
        // two moving zones pass.
        const float StartDistanceFromWall = 42;
        (float X, int Side)[] beats = [(-20, 1), (-4, -1), (26, 1), (50, -1)];
        root.AddBorders(RedZoneCode, -PitchDimensions.HalfLength, FinishX + 8, LaneHalfWidth);
        root.Add(
            new DeathOfWall
            {
                startPos = root.AddSpot(StartX, 0),
                wall = root.AddRedWall(RedZoneCode, frontX: StartX - StartDistanceFromWall, cars: 3),
                checkpoints =
                [
                    root.AddFinishLine(CourseZoneCode.Finish, FinishX, 0, 2 * LaneHalfWidth),
                    root.AddZone(RedZoneCode, 13, 11, 6, 10).MakeRed().WithCones(),
                    root.AddZone(RedZoneCode, 38, -11, 6, 10).MakeRed().WithCones(),
                ],
                movingCheckpoints = [.. beats.Select(beat => root.AddZone(RedZoneCode, beat.X, 0, 5, 5).MakeRed())],
                fromPos = [.. beats.Select(beat => root.AddSpot(beat.X, beat.Side * BeatEnd))],
                toPos = [.. beats.Select(beat => root.AddSpot(beat.X, -beat.Side * BeatEnd))],
                arrows = [root.AddArrow(StartX + 11, 0), root.AddArrow(-10, 0)],
                sparks = root.AddSparkSpots(FinishX + 4),
            }
        );
    }

    /// <summary>
    /// Nothing blocks the first pass. The next ones must get past a train, past rotating bars, and past a train in the
    /// opposite direction.
    /// </summary>
    public static void BuildSaveTheBall(SceneObject root)
    {
        const float LastX = 46;
        root.Add(
            new SaveTheBall
            {
                positions =
                [
                    root.AddSpot(-42, -10),
                    root.AddSpot(-23, 2),
                    root.AddSpot(0, -2),
                    root.AddSpot(23, -2),
                    root.AddSpot(LastX, 2),
                ],
                wall = root.AddRedWall(SaveTheBall.HazardZoneCode, frontX: -72, cars: 4),
                train = [.. AddTrainOnRails(root, -11.5f, yaw: 90), .. AddTrainOnRails(root, 34.5f, yaw: -90)],
                rotatingColliders = root.AddRotor(SaveTheBall.HazardZoneCode, 11.5f, 7),
                finishCheckpoint = root.AddZone(CourseZoneCode.Finish, LastX, 2, 10, 10).WithCones(),
                cameraFocus = root.AddSpot(0, 0),
                aimLine = AimArrow.CreateLine("Aiming line", Colour.White, width: .5f),
                sparks = root.AddSparkSpots(LastX, 2, apart: 14),
            }
        );
    }

    static PratciseCheckpoint[] AddTrainOnRails(SceneObject root, float x, float yaw)
    {
        const int Cars = 3;
        const float Spacing = 2 * SaveTheBall.TrainTrackEndX / Cars;
        const float TunnelZ = SaveTheBall.TrainTrackEndX - 8; // hides a car at the end of the track
        var track = root.AddSpot(x, 0, yaw).Object;
        root.AddRail(x - 1.4f, 2 * PitchDimensions.HalfWidth - 6);
        root.AddRail(x + 1.4f, 2 * PitchDimensions.HalfWidth - 6);
        root.AddProp("tunnel_deep", new(x, 0, TunnelZ), yaw: 180);
        root.AddProp("tunnel_deep", new(x, 0, -TunnelZ));
        return
        [
            .. Enumerable
                .Range(0, Cars)
                .Select(i => track.AddTrainCar(SaveTheBall.HazardZoneCode, i * Spacing - SaveTheBall.TrainTrackEndX)),
        ];
    }
}
