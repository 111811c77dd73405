using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Development scene with the practice categories and the list of practices. The first category is finished, and its
/// reward can be claimed.
/// </summary>
static class PracticeListScene
{
    const int CategoryCount = 4;
    const float CellWidth = SelectTeamScrollCell.CellWidth;
    const float PathMargin = 630;
    const float ParallaxDistance = 160;
    const string Title = "gamemode_basics";

    static readonly string[] difficultyKeys =
    [
        "pratcise_difficulty_easy",
        "pratcise_difficulty_medium",
        "pratcise_difficulty_medium",
        "pratcise_difficulty_hard",
    ];

    [DevelopmentScene("practice list")]
    static void Build(Scene scene) => PersistentCoroutine.RunInMenu(OpenCategories, FinishFirstCategory);

    /// <summary>Opens the category cards. Each card leads to the list, from which a button leads back.</summary>
    static void OpenCategories(MainMenu menu)
    {
        var (list, toCategories) = NewPracticeList();
        var categories = NewCategoryMenu(menu, list);
        toCategories.Clicked += () => OlderScreen.Open(menu, categories, Title);
        OlderScreen.Open(menu, categories, Title);
    }

    static void FinishFirstCategory()
    {
        GameData.SetInt(Core.MaxFinishedPracticeIDKey, Database.Pratcises.GetPratcisesCountInCategory(0));
        Preferences.SetInt(PracticeListProgress.RewardKey(0), ScrollViewCellData.OpenState);
    }

    static PracticeMenu NewCategoryMenu(MainMenu menu, PracticeSelect list)
    {
        var canvas = OlderScreen.NewCanvas("Practice categories");
        PracticeCategory[] cards =
        [
            .. Enumerable.Range(0, CategoryCount).Select(index => AddCategoryCard(canvas, index)),
        ];
        canvas.MainButton = cards[0].Button;
        return canvas.Owner.Add(
            new PracticeMenu
            {
                mainCanvas = canvas,
                categories = cards,
                openCategory = category =>
                {
                    OlderScreen.Open(menu, list, Title);
                    list.SetScroll(category, index: 0);
                },
            }
        );
    }

    static PracticeCategory AddCategoryCard(ScreenCanvas canvas, int index)
    {
        var card = canvas.Add(new PressArea(Place.Centre((index - 1.5f) * 420, 30, 390, 560)) { Slant = 0 });
        card.Clicked += card.MakeWindowAction((PracticeMenu window) => window.CategoryClicked(index));
        card.Add(new Panel(Place.Fill()));
        card.AddText(Place.TopRow(44, 24, 24, 70), difficultyKeys[index], TextStyle.Title, TextAlign.Centre);
        var padlock = card.Add(new Image(Place.Centre(0, 0, 160, 160), "lock", Colours.LockedIcon));

        var machine = new StateMachine();
        var shake = machine.AddTrigger("shaking");
        machine.AddState("still");
        machine.AddState(
            "shaking",
            AnimationTiming.ShakeSeconds,
            at => padlock.Rotation = 14 * Maths.Sin(at * 2 * MathF.Tau)
        );
        machine.AddTransitionFromAny("shaking", shake);
        machine.AddTransitionAtEnd("shaking", "still");
        var owner = new SceneObject("Lock");

        return new PracticeCategory(
            Button: card,
            UnlockedIcon: card.Add(new Image(Place.Centre(0, 0, 200, 200), "cone", Colours.Career)),
            LockedIcon: padlock,
            ProgressText: card.AddLabel(Place.BottomRow(50, 24, 24, 70), TextStyle.LargeNumber, TextAlign.Centre),
            Lock: owner.Add(new Effects { animator = owner.Add(machine) })
        );
    }

    static (PracticeSelect List, Button ToCategories) NewPracticeList()
    {
        var canvas = new ScreenCanvas(new SceneObject("Practice list"));
        var farLayer = canvas.Add(new Element(Place.Fill(right: -ParallaxDistance)));
        farLayer.Add(new Backdrop(Backdrop.Blue, Colours.Career, glowOpacity: .2f, hasPitchLines: false));
        var path = canvas.Add(new MapView(new(1, 0)) { Place = Place.TopRow(140, 0, 0, 400) });
        path.Scrolled += () => farLayer.MoveTo(ParallaxDistance * (.5f - path.NormalisedPosition.X));
        var (practiceCells, rewardCells) = AddPath(path);

        var categoryList = canvas.Add(new SelectTeamScrollRect(Place.BottomRow(150, 0, 0, 380)));
        var toCategories = canvas.Add(Button.CreateIconButton(Place.Bottom(-120, 50, 100, 80), "cone", 44));
        var describe = canvas.Add(Button.CreateIconButton(Place.Bottom(0, 50, 100, 80), "help", 44));
        var tryEffects = canvas.Add(Button.CreateIconButton(Place.Bottom(120, 50, 100, 80), "unlock", 44));
        var panel = canvas.Add(new MapPanel());
        var list = new PracticeSelect
        {
            mainCanvas = canvas,
            scrollRect = categoryList,
            scrollMain = path,
            allCells = practiceCells,
            rewardCells = rewardCells,
            descriptionWindow = panel,
            titleText = panel.AddLabel(
                Place.TopRow(32, Spacing.PanelPadding, Spacing.PanelPadding, 72),
                TextStyle.PanelTitle
            ),
            descriptionText = panel.AddLabel(
                Place.Top(0, 490, MapLayout.ContentWidth, 220),
                TextStyle.SmallBody,
                lines: 0
            ),
            fieldImage = panel.Add(new LevelPicture(Place.Top(0, 124, MapLayout.ContentWidth, 344))),
            rewardImage = panel.Add(new Image(Place.Top(0, 124, 344, 344))),
            playButton = panel.AddButton(
                Place.Bottom(0, 54, 568, Spacing.MainButtonHeight),
                "",
                ButtonStyle.Primary(Colours.Career),
                (PracticeSelect window) => window.PlayClicked()
            ),
            selector = new Ring(Place.Centre(0, 0, 124, 124), Colours.Reward, width: 5, gapDegrees: 0),
            activeSelector = () => new Twinkles(Place.Centre(0, 0, 220, 220)),
        };
        describe.Clicked += list.DescriptionState;
        tryEffects.Clicked += () =>
        {
            list.SetCellState(categoryList.SelectedIndex, ScrollViewCellData.DoneState);
            list.Run(list.TestCoroutine(delay: .5f, categoryList.SelectedIndex + 1, ScrollViewCellData.OpenState));
        };
        canvas.MainButton = describe;
        return (canvas.Owner.Add(list), toCategories);
    }

    /// <summary>
    /// Adds a cell for each practice and each reward. A reward's position is the id of the practice before it.
    /// </summary>
    static (SelectTeamScrollCell[] Practices, SelectTeamScrollCell[] Rewards) AddPath(MapView path)
    {
        var practices = new List<SelectTeamScrollCell>();
        var rewards = new List<SelectTeamScrollCell>();
        float x = PathMargin;
        foreach (var practice in Database.Pratcises.GetPratcises().Where(one => one.CategoryId < CategoryCount))
        {
            AddCell(practices, reward: false);
            if (Database.Pratcises.GetPratciseRewards().Any(one => one.Position == practice.Id))
            {
                AddCell(rewards, reward: true);
            }
        }
        path.Content.Place = path.Content.Place with { Size = new(x + 2 * PathMargin, 0) };
        return ([.. practices], [.. rewards]);

        void AddCell(List<SelectTeamScrollCell> cells, bool reward)
        {
            int index = cells.Count;
            var cell = path.Content.Add(
                new SelectTeamScrollCell(Place.Left(x - CellWidth / 2, 0, CellWidth, CellWidth))
            );
            cell.Button.Clicked += path.MakeWindowAction((PracticeSelect window) => window.SetDesc(index, reward));
            cells.Add(cell);
            x += CellWidth;
        }
    }
}
