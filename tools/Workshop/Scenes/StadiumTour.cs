using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// A full stadium with both teams on the pitch. Left and right change the view, up and down the weather, E the time of
/// day, Q the graphics quality. G puts the ball into the goal, C switches through the match's cameras.
/// </summary>
static class StadiumTour
{
    [DevelopmentScene("stadium 1")]
    static IEnumerator<Wait> BuildFirstStadium(Scene scene) => Build(1);

    [DevelopmentScene("stadium 2")]
    static IEnumerator<Wait> BuildSecondStadium(Scene scene) => Build(2);

    const int HomeTeamId = 17;
    const int AwayTeamId = 65;

    static IEnumerator<Wait> Build(int number)
    {
        var dressing = Task.Run(() => (NewPlayers(HomeTeamId, home: true), NewPlayers(AwayTeamId, home: false)));
        yield return Wait.For(dressing);
        var stadium = StadiumLayout.Build(crowdSceneId: 0);
        var scenery = StadiumScenery.AddTo(stadium, number);
        foreach (var wait in scenery.Load())
        {
            yield return wait;
        }
        var crowd = CrowdScene.Build(HomeTeamId, AwayTeamId);
        while (crowd.MoveNext())
        {
            yield return crowd.Current;
        }
        var cones = new SceneObject("Cones").Add(new InstancedRenderer { Mesh = PropModels.Mesh("cone") });
        for (int i = 0; i < 6; i++)
        {
            cones.Add(Matrix4x4.CreateScale(-1, 1, 1) * Matrix4x4.CreateTranslation(-66 + i * 4, 1, 53.4f));
        }
        GoalRenderer[] goals = [AddGoal(-1), AddGoal(1)];
        var ball = new SceneObject("Ball");
        ball.Add(new PropRenderer { Model = "ball_match" });
        var figures = new List<Animator>();
        foreach (var player in dressing.Result.Item1.Concat(dressing.Result.Item2))
        {
            figures.Add(AddFigure(player));
        }
        new SceneObject("Eye").Add(
            new TourCamera
            {
                Scenery = scenery,
                Ball = ball.Transform,
                Figures = [.. figures],
                Goals = goals,
            }
        );
    }

    static GoalRenderer AddGoal(int end)
    {
        var goal = new SceneObject("Goal");
        goal.Transform.Position = new(end * PitchDimensions.HalfLength, 0, 0);
        return goal.Add(new GoalRenderer { PitchEnd = end });
    }

    sealed record Player(
        string Name,
        bool IsKeeper,
        bool IsCaptain,
        int IdleHabit,
        Material Shirt,
        Texture Skin,
        Foundation.Painting.Skin Appearance
    );

    static Player[] NewPlayers(int id, bool home)
    {
        var team = Database.Teams.GetTeamById(id)!;
        var jersey = home
            ? team.HomeJersey
            : team.GetCorrectJersey(Database.Teams.GetTeamById(HomeTeamId)!.HomeJersey.Type);
        Texture kit = Assets.Get<Texture>(jersey.RefTexture!.Key)!;
        Texture keeperKit = Assets.Get<Texture>(home ? "Kits/keeper_1" : "Kits/keeper_2")!;
        string[] skins = [.. Pictures.Painter.All.Where(k => k.StartsWith("Skins/", StringComparison.Ordinal))];
        string[] names = home
            ?
            [
                "LUND",
                "MORENO",
                "ADEYEMI",
                "KOVAL",
                "BRANDT",
                "SILVANO",
                "OKAFOR",
                "HALE",
                "TORRES",
                "IVERSEN",
                "DRAGAN",
            ]
            : ["PETIT", "NAKAMURA", "FERRO", "OSEI", "LINDT", "RAMOS", "VIDAL", "BAKKER", "SATO", "MENSAH", "CRUZ"];
        return
        [
            .. names.Select(
                (name, i) =>
                {
                    bool keeper = i == 0;
                    string skin = skins[(i * 7 + (home ? 0 : 3)) % skins.Length];
                    var shirt = FootballerRenderer.CreateShirtMaterial();
                    shirt.MainTexture = keeper ? keeperKit : kit;
                    shirt.SetTexture(
                        "_Detail",
                        new Texture(256, 256, Foundation.Painting.ShirtPrint.Paint(name, $"{i + 1}", 256).Pixels)
                        {
                            HasMipmaps = true,
                        }
                    );
                    shirt.SetColour("_TextColor", keeper ? Colour.Black : jersey.NameColor);
                    return new Player(
                        name,
                        keeper,
                        i == 4,
                        i % 3,
                        shirt,
                        Assets.Get<Texture>(skin)!,
                        Pictures.GetSkin(skin)
                    );
                }
            ),
        ];
    }

    static Animator AddFigure(Player player)
    {
        var figure = new SceneObject(player.Name);
        var animator = figure.Add<Animator>(a =>
        {
            a.Machine = player.IsKeeper ? FootballerModel.KeeperStateMachine : FootballerModel.FieldPlayerStateMachine;
            a[FigureParameters.IdleHabit] = player.IdleHabit;
        });
        var seen = new SceneObject("figure", figure.Transform);
        seen.Transform.LocalScale = new Vector3(-1, 1, 1) * PitchDimensions.UnitsPerMetre;
        seen.Add(
            new FootballerRenderer
            {
                Figure = animator,
                IsKeeper = player.IsKeeper,
                IsCaptain = player.IsCaptain,
                Material = player.Shirt,
                SkinTexture = player.Skin,
                Appearance = player.Appearance,
            }
        );
        return animator;
    }
}
