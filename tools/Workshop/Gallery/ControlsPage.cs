using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop.Gallery;

/// <summary>Gallery page with text fields, sliders, texts, images, stars and lists.</summary>
sealed class ControlsPage : GalleryPage
{
    readonly Image[] filledImages;
    readonly Stars stars;
    float time;

    public ControlsPage()
    {
        AddCaption(60, 140, "Text fields: name, number, disabled");
        InitialFocus = Add(
            new TextField(Place.TopLeft(60, 176, 380, 72), "Ángel Żuravlëv")
            {
                AllowedCharacters = CharacterSet.Letters,
                MaxCharacters = 24,
            }
        );
        Add(
            new TextField(Place.TopLeft(460, 176, 110, 72), "10")
            {
                AllowedCharacters = CharacterSet.Digits,
                MaxCharacters = 2,
                HorizontalAlign = .5f,
            }
        );
        Add(new TextField(Place.TopLeft(590, 176, 200, 72), "Locked") { Enabled = false, Alpha = .5f });

        AddCaption(60, 280, "Sliders: free, in steps");
        Add(new SliderBar(Place.TopLeft(60, 310, 380, 76), 0, 1, .6f, Colours.QuickMatch));
        Add(new SliderBar(Place.TopLeft(460, 310, 330, 76), 1, 5, 3, Colours.Season) { Step = 1 });

        AddCaption(60, 420, "Text: marks, stroke, shadow, languages");
        Add(
            new Label(
                Place.TopLeft(60, 452, 740, 60),
                TextRole.Label,
                34,
                "Finish <color=#83fff4><b>the basics</b></color> to <size=46>unlock</size> it"
            )
        );
        Add(
            new Label(Place.TopLeft(60, 512, 740, 90), TextRole.Display, 72, "Tor! Гол! ¡Gol!")
            {
                Colour = Colours.Shop,
                Paragraph =
                {
                    OutlineWidth = 10,
                    OutlineColour = Colours.DarkBlue,
                    ShadowOffset = new(0, 8),
                    ShadowColour = Colours.Night.ScaleAlpha(.6f),
                },
            }
        );
        Add(
            new Label(
                Place.TopLeft(60, 606, 740, 100),
                TextRole.Text,
                28,
                "Съешь же ещё этих мягких французских булок. Größe, Übung, süß; ça, où, œuvre; ação, pinhão; ¿dónde está el balón?"
            )
            {
                MaxLines = 0,
                VerticalAlign = 0,
            }
        );

        AddCaption(60, 740, "Images: filled, radial, tiled, sliced, leaning");
        Image At(float x, ImageKind kind, string icon = "colour-star", float width = 110) =>
            Add(new Image(Place.TopLeft(x, 776, width, 110), icon) { Kind = kind });
        filledImages =
        [
            At(60, ImageKind.FilledFromLeft),
            At(180, ImageKind.FilledFromBottom),
            At(300, ImageKind.FilledClockwise, "ball-3d"),
        ];
        At(430, ImageKind.Tiled, "ball", 170).TileHeight = 44;
        var picture = CreateTestTexture();
        Add(new Image(Place.TopLeft(620, 776, 84, 110), picture) { Kind = ImageKind.Sliced, BorderTexels = 12 });
        Add(
            new Image(Place.TopLeft(724, 776, 84, 110), picture)
            {
                Kind = ImageKind.Cropped,
                Slant = Brush.DefaultSlant,
                Radius = 12,
            }
        );

        AddCaption(60, 920, "Stars flying in");
        stars = Add(new Stars(Place.TopLeft(60, 956, 240, 76), 0, 72, 10) { HasLargeCentreStar = true });
        var again = Add(new Button(Place.TopLeft(360, 956, 220, 76), "Again", Colours.Shop, 34));
        again.Clicked += () => stars.FlyIn(0, 3);

        AddLists();
    }

    /// <summary>Creates a test image: a chequered pattern inside a frame 12 texels wide.</summary>
    static Texture CreateTestTexture()
    {
        const int Size = 48;
        const int Frame = 12;
        var pixels = new byte[Size * Size * 4];
        for (int i = 0; i < Size * Size; i++)
        {
            int x = i % Size;
            int y = i / Size;
            bool frame = Math.Min(Math.Min(x, y), Math.Min(Size - 1 - x, Size - 1 - y)) < Frame;
            var colour =
                frame ? Colours.Shop
                : (x / 6 + y / 6) % 2 == 0 ? Colours.RoyalBlue
                : Colours.Season;
            pixels[i * 4] = colour.R;
            pixels[i * 4 + 1] = colour.G;
            pixels[i * 4 + 2] = colour.B;
            pixels[i * 4 + 3] = 255;
        }
        return new(Size, Size, pixels);
    }

    void AddLists()
    {
        AddCaption(900, 140, "A list with more rows than show");
        var panel = Add(new Panel(Place.TopLeft(900, 176, 420, 560), plain: true));
        var list = panel.Add(new ScrollView(Place.Inset(16), new(0, 24 * 80)));
        for (int i = 0; i < 24; i++)
        {
            list.Content.Add(
                new Button(Place.TopRow(i * 80, 0, 0, 72), $"Club {i + 1}", null, 30) { Slant = 0, Radius = 6 }
            );
        }

        AddCaption(1360, 140, "Two ways at once");
        var map = Add(new ScrollView(Place.TopLeft(1360, 176, 500, 560), new(1200, 1200)));
        for (int i = 0; i < 16; i++)
        {
            map.Content.Add(
                new Shape(
                    Place.TopLeft(i % 4 * 300 + 10, i / 4 * 300 + 10, 280, 280),
                    Fill.Gradient(
                        45,
                        Colours.RoyalBlue,
                        (i % 4) switch
                        {
                            0 => Colours.Season,
                            1 => Colours.Copa,
                            2 => Colours.Euro,
                            _ => Colours.Claim,
                        }
                    ),
                    16
                )
            );
        }

        AddCaption(900, 770, "A list that snaps and reuses its cells");
        var scroller = Add(new SnapScroller(Place.TopLeft(900, 806, 960, 230), 240) { Count = 40 });
        var cells = scroller.Add(
            new CellList<int, SnapScroller>(Place.Fill(), () => new NumberCell(), .25f) { Context = scroller }
        );
        cells.SetItems([.. Enumerable.Range(1, 40)]);
        scroller.Moved += cells.MoveTo;
    }

    protected override void OnUpdate(float seconds)
    {
        time += seconds;
        foreach (var fill in filledImages)
        {
            fill.Amount = Maths.PingPong(time / 2 + .62f, 1);
        }
    }

    sealed class NumberCell() : ListCell<int, SnapScroller>(Place.Centre(0, 0, 216, 190))
    {
        readonly Button button = new(Place.Fill(), "", Colours.LeagueOfChampions, 84);

        public override void SetContext(SnapScroller context)
        {
            Add(button);
            button.Clicked += () => context.ScrollTo(ItemIndex, .4f);
        }

        public override void UpdateContent(int itemData) =>
            button.Text = itemData.ToString(CultureInfo.InvariantCulture);

        public override void UpdatePosition(float position)
        {
            float away = MathF.Abs(position - .5f) * 2;
            Position = new((position - .5f) * 960, 0);
            Scale = new(1 - .25f * away);
            Alpha = 1 - .6f * away;
        }
    }
}
