using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Development scenes with the two earlier versions of the trophy room. A tap on a shelf skips its opening animation.
/// </summary>
static class OlderTrophyScenes
{
    const string Title = "menu_trophyroom";
    const int TrophiesPerShelf = 5;
    const float TrophySpacing = 340;
    const float OpeningSeconds = 1.5f;

    const float ListMargin = 300;
    const float ListTrophySpacing = 500;
    const float ListSeparatorSpacing = 350;
    const float MinListWidth = 1820;

    [DevelopmentScene("trophy shelf")]
    static void BuildPictureShelf(Scene scene) => OpenShelf(AddPictures);

    [DevelopmentScene("trophy shelf with models")]
    static void BuildModelShelf(Scene scene) => OpenShelf(AddModels);

    [DevelopmentScene("trophy list")]
    static void List(Scene scene) => PersistentCoroutine.RunInMenu(OpenList);

    static void OpenShelf(Action<Trophies, Element> fill) =>
        PersistentCoroutine.RunInMenu(
            menu => OlderScreen.Open(menu, NewShelf(fill), Title),
            prepare: WinEverySecondTrophy
        );

    static void WinEverySecondTrophy()
    {
        for (int number = 1; number <= TrophiesPerShelf; number += 2)
        {
            Preferences.SetInt(Trophies.GetPreferenceKey(number), 1);
        }
    }

    static Trophies NewShelf(Action<Trophies, Element> fill)
    {
        var canvas = OlderScreen.NewCanvas("Trophy shelf");
        var shelf = canvas.Add(new Element(Place.Fill()));
        shelf.Add(
            new Shape(Place.Centre(0, 190, TrophiesPerShelf * TrophySpacing, 24), Colours.LeagueOfChampions, radius: 6)
        );

        var holder = new SceneObject("Shelf", canvas.Owner.Transform);
        var child = holder.Add<TrophiesChild>();
        var machine = new StateMachine();
        var close = machine.AddTrigger("default");
        var open = machine.AddTrigger("trophies");
        var skip = machine.AddTrigger("forceTrophies");
        machine.AddState("closed", 0, _ => Pose(0));
        machine.AddState("opening", OpeningSeconds, Pose).AddEvent(1, child.ShowAnimFinished);
        machine.AddState("open", 0, _ => Pose(1));
        machine.AddTransitionFromAny("closed", close);
        machine.AddTransitionFromAny("opening", open);
        machine.AddTransitionFromAny("open", skip);
        machine.AddTransitionAtEnd("opening", "open");

        var room = new Trophies { mainCanvas = canvas, trophiesAnimator = holder.Add(machine) };
        child.parent = room;
        shelf.PointerEvents.Clicked += room.ForceShow;
        fill(room, shelf);
        return canvas.Owner.Add(room);

        void Pose(float share)
        {
            shelf.Alpha = share;
            shelf.Scale = new(Maths.Lerp(.8f, 1, AnimationTiming.EaseOut(share)));
        }
    }

    static Place PlaceOnShelf(int index, float size) =>
        Place.Centre((index - TrophiesPerShelf / 2) * TrophySpacing, 186 - size / 2, size, size);

    static void AddPictures(Trophies room, Element shelf)
    {
        int[] places = [.. Enumerable.Range(0, TrophiesPerShelf)];
        room.lights =
        [
            .. places.Select(index => shelf.Add(new Glow(PlaceOnShelf(index, 400), Colours.Reward.ScaleAlpha(.5f)))),
        ];
        room.trophies =
        [
            .. places.Select(index => shelf.Add(new Image(PlaceOnShelf(index, 280), $"Divisions/{index}"))),
        ];
        Transform[] flares = [.. room.trophies.Select(trophy => trophy.Add(new Flare()).Light)];
        room.trophyLights = ScreenCanvas
            .OwnerOf(shelf)
            .Add(
                new TrophyLights
                {
                    leagueLights = [flares[0]],
                    tournamentLights = [flares[2]],
                    practiceLights = [flares[4]],
                }
            );
    }

    static void AddModels(Trophies room, Element shelf)
    {
        room.trophiesChampions = [.. Database.Trophies.AllTrophies.TakeLast(TrophiesPerShelf).Select(AddModel)];

        TrophyFigure AddModel(TrophyDefinition trophy, int index)
        {
            var figure = TrophyFigure.CreateIn(shelf.Add(new Element(PlaceOnShelf(index, TrophySpacing))));
            figure.ModelName = trophy.Mesh;
            figure.Renderer.Object.Add(new Effects { rotationSpeedY = .5f });
            return figure;
        }
    }

    static void OpenList(MainMenu menu)
    {
        var canvas = OlderScreen.NewCanvas("Trophy list");
        var list = canvas.Add(new ScrollView(Place.Fill(), new(1, 0)));
        var trophies = new List<Trophy>();
        float x = ListMargin;
        foreach (
            var trophy in Database.Trophies.AllTrophies.Where(one => one is { DisplayObject: not null, Hidden: false })
        )
        {
            if (trophy.Type != trophies.LastOrDefault()?.definition.Type)
            {
                x -= ListTrophySpacing - ListSeparatorSpacing;
                list.Content.Add(new TrophySeparator(x)).SetText(trophy.Type);
                x += ListSeparatorSpacing;
            }
            trophies.Add(TrophyRoomLayout.AddTrophy(list, x, trophy));
            x += ListTrophySpacing;
        }
        list.Content.Place = list.Content.Place with
        {
            Size = new(Math.Max(MinListWidth, x - ListTrophySpacing + ListMargin), 0),
        };

        var room = canvas.Owner.Add(
            new Trophies2
            {
                mainCanvas = canvas,
                scrollRect = list,
                trophies = [.. trophies],
            }
        );
        var career = menu.Progress.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics)!;
        career.AddAndCompleteNode(Database.Trophies.GetTrophyByType(GameType.Season)!.CareerId);
        room.Setup(career);
        OlderScreen.Open(menu, room, Title);
    }

    /// <summary>A twinkle that grows and shrinks with a light of <see cref="TrophyLights"/>.</summary>
    sealed class Flare() : Image(Place.Centre(50, -70, 120, 120), "twinkle")
    {
        const float FullLightScale = .2f;

        public Transform Light { get; } = NewLight();

        protected override void OnUpdate(float seconds) => Scale = new(Light.LocalScale.X / FullLightScale);

        static Transform NewLight()
        {
            var light = new SceneObject("Flare").Transform;
            light.LocalScale = Vector3.Zero;
            return light;
        }
    }
}
