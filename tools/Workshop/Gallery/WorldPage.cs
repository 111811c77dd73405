using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop.Gallery;

/// <summary>Gallery page with 3D objects between interface elements: footballers, a cup and text in the world.</summary>
sealed class WorldPage : GalleryPage
{
    static readonly Vector3 cupPosition = new(0, -500, 0);

    readonly SceneObject cup;
    float time;

    public WorldPage()
    {
        AddCaption(60, 140, "Between card and button: drag him");
        Add(new Panel(Place.TopLeft(60, 176, 560, 860)));
        var portrait = Portrait.Create(64, 64, Outfit.Paint("Kits/2_home", "Skins/olive_3", 10, "Moreno"), 20);
        var view = Add(new CameraView(Place.TopLeft(100, 190, 480, 800), portrait.Camera));
        view.PointerEvents.Dragged += by => portrait.Renderer.Transform.LocalRotation *= Maths.Yaw(-by.X * .3f);
        InitialFocus = Add(new Button(Place.TopLeft(130, 900, 420, 112), "Captain", Colours.QuickMatch, 52));

        AddCaption(680, 140, "A cup and its name, both in the world");
        Add(new Panel(Place.TopLeft(680, 176, 620, 560), plain: true));
        cup = new SceneObject("cup");
        cup.Transform.Position = cupPosition;
        string model = PropModels.Names.First(n => n.StartsWith("trophy", StringComparison.Ordinal));
        var (low, high) = PropModels.Size(model);
        float height = high.Y - low.Y;
        cup.Add(new PropRenderer { Model = model });
        var sign = new SceneObject("sign");
        sign.Transform.Position = cupPosition + new Vector3(0, low.Y - height * .1f, 0);
        sign.Add(new WorldText { Text = "Champions", Height = height * .13f });
        var eye = new SceneObject("eye");
        eye.Transform.Position = cupPosition + new Vector3(0, low.Y + height * .45f, -height * 2.4f);
        var camera = eye.Add(
            new Camera
            {
                FieldOfView = 32,
                NearPlane = height * .1f,
                FarPlane = height * 10,
            }
        );
        Add(new CameraView(Place.TopLeft(700, 196, 580, 520), camera));

        AddCaption(1360, 140, "Crests and flags");
        for (int i = 0; i < 12; i++)
        {
            Add(
                new Image(
                    Place.TopLeft(1360 + i % 4 * 126, 176 + i / 4 * 130, 110, 110),
                    i < 8 ? $"Crests/{60 + i}" : $"Discs/{i + 4}"
                )
            );
        }
        AddCards();
    }

    void AddCards()
    {
        AddCaption(1360, 590, "Cards and tiles");
        var runner = Portrait.Create(700, 1000, Outfit.Paint("Kits/17_home", "Skins/olive_3", 7), -25);
        Add(
            new ModeCard(Place.TopLeft(1370, 690, 230, 350), Text("menu_quickmatch"), Colours.QuickMatch)
            {
                FigureTexture = runner.Picture,
                FigureRect = new(-20, -70, 270, 386),
            }
        );
        Add(
            new ModeCard(Place.TopLeft(1620, 690, 230, 350), Text("menu_season"), Colours.Season)
            {
                Locked = true,
                FigureTexture = runner.Picture,
                FigureRect = new(-20, -70, 270, 386),
            }
        );
        var play = Add(new Button(Place.TopLeft(700, 790, 400, 112), "Play", Colours.Career, 60) { HasShine = true });
        play.Add(ShortcutBadge.Accept);
        Add(new Button(Place.TopLeft(1120, 790, 180, 112), "", Colour.White) { Icon = "back" }).Add(ShortcutBadge.Back);
        Add(new TileButton(Place.TopLeft(700, 930, 0, 0), "quest", Text("home_quests"))).Scale = new(.7f);
        Add(new TileButton(Place.TopLeft(860, 930, 0, 0), "shop", Text("home_shop"), Colours.Shop)).Scale = new(.7f);
        Add(new TileButton(Place.TopLeft(1020, 930, 0, 0), "trophy", Text("home_trophies")) { Locked = true }).Scale =
            new(.7f);
    }

    protected override void OnUpdate(float seconds)
    {
        time += seconds;
        cup.Transform.LocalRotation = Maths.Yaw(time * 40);
    }
}
