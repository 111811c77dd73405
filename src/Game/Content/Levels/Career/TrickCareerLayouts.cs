using Strikora.CareerLevels;

namespace Strikora.Content;

/// <summary>Two lanes that teach the trick and the sprint, and two attacks that put them to use.</summary>
static class TrickCareerLayouts
{
    const float HalfWidth = 19;

    public static void Trick(SceneObject root)
    {
        const float Start = -36;
        const float Finish = 34;
        var zone = root.AddZone(TrickLevel.TaskZone, -2, 0, 22, 13).WithCones();
        root.Add(
            new TrickCareer1
            {
                playerPos = AddLane(root, Start, Finish),
                checkpoints = [zone, root.AddZone(TrickLevel.LastZone, Finish, 0, 6, 2 * HalfWidth)],
                sparks = root.AddSparks(Finish),
            }
        );
    }

    /// <summary>The zone is narrow enough that running straight on misses it.</summary>
    public static void Sprint(SceneObject root)
    {
        const float Start = -50;
        const float Finish = 44;
        var zone = root.AddZone(TrickLevel.TaskZone, 4, 0, 36, 7);
        zone.Object.AddArrow(-10, 0);
        zone.Object.AddArrow(10, 0);
        root.Add(
            new TrickCareer2
            {
                playerPos = AddLane(root, Start, Finish),
                checkpoints = [zone, root.AddZone(TrickLevel.LastZone, Finish, 0, 6, 2 * HalfWidth)],
                sparks = root.AddSparks(Finish),
            }
        );
    }

    public static void SprintAndShoot(SceneObject root)
    {
        var sprint = root.AddZone(TrickLevel.TaskZone, 36, 10, 30, 10);
        sprint.Object.AddArrow(0, 0);
        root.Add(
            new TrickCareer3
            {
                playerPos = root.AddSpot(2, -2),
                checkpoints = [sprint, root.AddZone(TrickLevel.LastZone, 72, 0, 18, 22).WithCones()],
                goalCheckpoint = root.AddGoalZone(0).WithApron(),
                sparks = root.AddSparks(Sheet.HalfLength),
            }
        );
    }

    /// <summary>The zone begins before the area, where the keeper comes out, and ends inside it.</summary>
    public static void BeatTheKeeper(SceneObject root)
    {
        root.AddArrow(46, 0);
        root.Add(
            new TrickCareer4
            {
                playerPos = root.AddSpot(28, -12),
                checkpoints = [root.AddZone(TrickLevel.TaskZone, 70, 0, 8, 9).WithCones()],
                goalCheckpoint = root.AddGoalZone(0).WithApron(),
                sparks = root.AddSparks(Sheet.HalfLength),
            }
        );
    }

    /// <summary>Returns the start.</summary>
    static Transform AddLane(SceneObject root, float start, float finish)
    {
        root.AddBorders(TrickLevel.ForbiddenZone, start - 10, finish + 3, HalfWidth);
        root.AddArrow(start + 10, 0);
        return root.AddSpot(start, 0);
    }
}
