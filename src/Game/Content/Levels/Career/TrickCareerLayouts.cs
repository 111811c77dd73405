using Strikora.CareerLevels;

namespace Strikora.Content;

/// <summary>Layouts of two lanes that teach the trick and the sprint, and of two attacks that use them.</summary>
static class TrickCareerLayouts
{
    const float LaneHalfWidth = 19;

    /// <summary>
    /// Distance in units between the start and the lane's centre line. It is so large that a player who runs straight ahead
    /// always misses the zone.
    /// </summary>
    const float StartDistanceFromCentreLine = 14;

    public static void BuildTrickLevel(SceneObject root)
    {
        const float Start = -36;
        const float Finish = 34;
        var zone = root.AddZone(TrickLevel.TaskZoneCode, -2, 0, 24, 12)
            .WithCones()
            .WithLabel(Loc.Get("controls_trick"), 5);
        root.Add(
            new TrickCareer1
            {
                playerPos = AddLane(root, new(Start, StartDistanceFromCentreLine), Finish),
                checkpoints = [zone, AddFinish(root, Finish)],
                sparks = root.AddSparkSpots(Finish),
            }
        );
    }

    public static void BuildSprintLevel(SceneObject root)
    {
        const float Start = -50;
        const float Finish = 44;
        var zone = root.AddZone(TrickLevel.TaskZoneCode, 4, 0, 40, 9).WithLabel(Loc.Get("controls_sprint"), 4);
        root.Add(
            new TrickCareer2
            {
                playerPos = AddLane(root, new(Start, StartDistanceFromCentreLine), Finish),
                checkpoints = [zone, AddFinish(root, Finish)],
                sparks = root.AddSparkSpots(Finish),
            }
        );
    }

    public static void BuildSprintAndShootLevel(SceneObject root)
    {
        var sprint = root.AddZone(TrickLevel.TaskZoneCode, 36, 10, 30, 10).WithLabel(Loc.Get("controls_sprint"), 4);
        root.Add(
            new TrickCareer3
            {
                playerPos = root.AddSpot(2, -2),
                checkpoints =
                [
                    sprint,
                    root.AddZone(TrickLevel.LastZoneCode, 72, 0, 18, 22)
                        .WithCones()
                        .WithLabel(Loc.Get("controls_shoot"), 4),
                ],
                goalCheckpoint = root.AddGoalZone(0).WithGroundMark(),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );
    }

    /// <summary>
    /// The goalkeeper comes out to the edge of the penalty area, so the player must do the trick there, between two
    /// forbidden zones.
    /// </summary>
    public static void BuildBeatTheKeeperLevel(SceneObject root)
    {
        const float ZoneX = 70;
        const float RedAside = 13;
        root.AddArrow(44, -6, yaw: 70);
        root.AddZone(TrickLevel.ForbiddenZoneCode, ZoneX, RedAside, 16, 14).MakeRed();
        root.AddZone(TrickLevel.ForbiddenZoneCode, ZoneX, -RedAside, 16, 14).MakeRed();
        root.Add(
            new TrickCareer4
            {
                playerPos = root.AddSpot(28, -12),
                checkpoints = [root.AddZone(TrickLevel.TaskZoneCode, ZoneX, 0, 5, 8).WithCones()],
                goalCheckpoint = root.AddGoalZone(0).WithGroundMark(),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );
    }

    static PratciseCheckpoint AddFinish(SceneObject root, float x) =>
        root.AddFinishLine(TrickLevel.LastZoneCode, x - 3, 0, 2 * LaneHalfWidth);

    /// <summary>Adds a lane and returns the transform of its starting position.</summary>
    static Transform AddLane(SceneObject root, Vector2 start, float finish)
    {
        root.AddBorders(TrickLevel.ForbiddenZoneCode, start.X - 10, finish + 5, LaneHalfWidth);
        root.AddArrow(start.X + 10, start.Y * .7f, yaw: 90 + MathF.CopySign(25, start.Y));
        return root.AddSpot(start.X, start.Y);
    }
}
