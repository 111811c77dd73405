using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Workshop;

/// <summary>
/// Development scenes with the two earlier versions of the trophy room. A tap on a shelf skips its opening animation.
/// </summary>
static class OlderTrophyScenes
{
    const string Title = "menu_trophyroom";
    const int ShelfPlaces = 5;
    const float ShelfPitch = 340;
    const float OpeningTime = 1.5f;

    const float Margin = 300;
    const float Padding = 500;
    const float SeparatorPadding = 350;
    const float MinWidth = 1820;

    [DevelopmentScene("trophy shelf")]
    static void Pictures(Scene scene) => OpenShelf(AddPictures);

    [DevelopmentScene("trophy shelf with models")]
    static void Models(Scene scene) => OpenShelf(AddModels);

    [DevelopmentScene("trophy list")]
    static void List(Scene scene) => SceneScript.InMenu(OpenList);

    static void OpenShelf(Action<Trophies, Element> fill) =>
        SceneScript.InMenu(menu => OlderScreen.Open(menu, NewShelf(fill), Title), prepare: WinOddTrophies);

    static void WinOddTrophies()
    {
        for (int number = 1; number <= ShelfPlaces; number += 2)
        {
            Preferences.SetInt(Trophies.KeyOf(number), 1);
        }
    }

    static Trophies NewShelf(Action<Trophies, Element> fill)
    {
        var canvas = OlderScreen.NewCanvas("Trophy shelf");
        var shelf = canvas.Add(new Element(Place.Fill()));
        shelf.Add(new Shape(Place.Middle(0, 190, ShelfPlaces * ShelfPitch, 24), Colours.Champions, radius: 6));

        var holder = new SceneObject("Shelf", canvas.Owner.Transform);
        var child = holder.Add<TrophiesChild>();
        var machine = new StateMachine();
        var close = machine.Trigger("default");
        var open = machine.Trigger("trophies");
        var skip = machine.Trigger("forceTrophies");
        machine.State("closed", 0, _ => Pose(0));
        machine.State("opening", OpeningTime, Pose).Call(1, child.ShowAnimFinished);
        machine.State("open", 0, _ => Pose(1));
        machine.FromAny("closed", close);
        machine.FromAny("opening", open);
        machine.FromAny("open", skip);
        machine.End("opening", "open");

        var room = new Trophies { mainCanvas = canvas, trophiesAnimator = holder.Add(machine) };
        child.parent = room;
        shelf.Touch.Clicked += room.ForceShow;
        fill(room, shelf);
        return canvas.Owner.Add(room);

        void Pose(float share)
        {
            shelf.Alpha = share;
            shelf.Zoom = new(Maths.Lerp(.8f, 1, Pace.EaseOut(share)));
        }
    }

    static Place ShelfPlace(int index, float size) =>
        Place.Middle((index - ShelfPlaces / 2) * ShelfPitch, 186 - size / 2, size, size);

    static void AddPictures(Trophies room, Element shelf)
    {
        int[] places = [.. Enumerable.Range(0, ShelfPlaces)];
        room.lights =
        [
            .. places.Select(index => shelf.Add(new Glow(ShelfPlace(index, 400), Colours.Reward.Fade(.5f)))),
        ];
        room.trophies = [.. places.Select(index => shelf.Add(new Image(ShelfPlace(index, 280), $"Divisions/{index}")))];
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
        room.trophiesChampions = [.. Database.Trophies.AllTrophies.TakeLast(ShelfPlaces).Select(AddModel)];

        TrophyFigure AddModel(TrophyDefinition trophy, int index)
        {
            var figure = TrophyFigure.In(shelf.Add(new Element(ShelfPlace(index, ShelfPitch))));
            figure.Model = trophy.Mesh;
            figure.Renderer.Object.Add(new Effects { rotationSpeedY = .5f });
            return figure;
        }
    }

    static void OpenList(MainMenu menu)
    {
        var canvas = OlderScreen.NewCanvas("Trophy list");
        var list = canvas.Add(new ScrollView(Place.Fill(), new(1, 0)));
        var trophies = new List<Trophy>();
        float x = Margin;
        foreach (
            var trophy in Database.Trophies.AllTrophies.Where(one => one is { DisplayObject: not null, Hidden: false })
        )
        {
            if (trophy.Type != trophies.LastOrDefault()?.definition.Type)
            {
                x -= Padding - SeparatorPadding;
                list.Content.Add(new TrophySeparator(x)).SetText(trophy.Type);
                x += SeparatorPadding;
            }
            trophies.Add(TrophyRoomLayout.AddTrophy(list, x, trophy));
            x += Padding;
        }
        list.Content.Place = list.Content.Place with { Size = new(Math.Max(MinWidth, x - Padding + Margin), 0) };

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

    /// <summary>Twinkle whose size follows a transform that <see cref="TrophyLights"/> scales.</summary>
    sealed class Flare() : Image(Place.Middle(50, -70, 120, 120), "twinkle")
    {
        const float FullScale = .2f;

        public Transform Light { get; } = NewLight();

        protected override void OnUpdate(float seconds) => Zoom = new(Light.LocalScale.X / FullScale);

        static Transform NewLight()
        {
            var light = new SceneObject("Flare").Transform;
            light.LocalScale = Vector3.Zero;
            return light;
        }
    }
}
