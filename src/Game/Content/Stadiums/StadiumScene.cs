namespace Strikora.Content;

/// <summary>Scenes 8 and 11: a stadium's scenery, on the layout that all stadiums share.</summary>
static class StadiumScene
{
    public static IEnumerator<Wait> BuildBowl(Scene scene) => Build(number: 1, Core.SceneCrowd);

    public static IEnumerator<Wait> BuildTownStadium(Scene scene) => Build(number: 2, Core.SceneCrowdDruhy);

    static IEnumerator<Wait> Build(int number, int crowdScene)
    {
        var stadium = StadiumLayout.Build(crowdScene);
        var scenery = StadiumScenery.AddTo(stadium, number);
        AddGoal(stadium.leftSide.Branka, end: -1);
        AddGoal(stadium.rightSide.Branka, end: 1);
        yield return Wait.For(Task.Run(Physics.Prepare));
        foreach (var wait in scenery.Load())
        {
            yield return wait;
        }
    }

    /// <summary>
    /// Adds the visible frame and net of a goal, and gives the goal the material by which it moves the net.
    /// </summary>
    static void AddGoal(Branka branka, int end)
    {
        var look = branka.Transform.Parent!.Object.Add(new GoalRenderer { PitchEnd = end });
        branka.ZadnaSiet!._mat = look.NetMaterial;
    }
}
