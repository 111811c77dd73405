namespace Strikora.Content;

/// <summary>Numbers 8 and 11: a stadium as one sees it, on the layout that all of them share.</summary>
static class StadiumScene
{
    public static IEnumerator<Wait> Bowl(Scene scene) => Build(1, Core.SceneCrowd);

    public static IEnumerator<Wait> TownGround(Scene scene) => Build(2, Core.SceneCrowdDruhy);

    static IEnumerator<Wait> Build(int number, int crowdScene)
    {
        var stadium = StadiumLayout.Build(crowdScene);
        var scenery = StadiumScenery.AddTo(stadium, number);
        AddGoal(stadium.leftSide.Branka, -1);
        AddGoal(stadium.rightSide.Branka, 1);
        yield return Wait.For(Task.Run(Physics.Prepare));
        foreach (var wait in scenery.Load())
        {
            yield return wait;
        }
    }

    /// <summary>Frame and net; the net moves as the goal's own net tells its material.</summary>
    static void AddGoal(Branka branka, int end)
    {
        var look = branka.Transform.Parent!.Object.Add(new GoalRenderer { End = end });
        branka.ZadnaSiet!._mat = look.Net;
    }
}
