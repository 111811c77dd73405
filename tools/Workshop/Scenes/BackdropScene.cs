using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// The empty pitch and full stands from which the background picture of the splash screen and menus is taken:
/// data/pictures/stadium.jpg, 1920 x 1080 pixels.
/// </summary>
static class BackdropScene
{
    const int HomeTeamId = 17;
    const int AwayTeamId = 65;

    [DevelopmentScene("backdrop")]
    static IEnumerator<Wait> Build(Scene scene)
    {
        var stadium = StadiumLayout.Build(crowdSceneId: 0);
        var scenery = StadiumScenery.AddTo(stadium, 1);
        scenery.IsEvening = true;
        foreach (var wait in scenery.Load())
        {
            yield return wait;
        }
        var crowd = CrowdScene.Build(HomeTeamId, AwayTeamId);
        while (crowd.MoveNext())
        {
            yield return crowd.Current;
        }

        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(0, 7.5f, -42);
        eye.Transform.Rotation = Maths.Look(new(0, 2.6f, 60));
        eye.Add(new Camera { IsMain = true, FieldOfView = 44 });
    }
}
