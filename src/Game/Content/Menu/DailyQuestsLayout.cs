using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The daily quests: three cards above, the reward track below.</summary>
static class DailyQuestsLayout
{
    const int CardCount = 3;
    const float CardWidth = 584;
    const float CardHeight = 492;
    const float SpaceBetweenCards = 20;
    const float CardInset = 40;
    const float SideMargin = 64;
    const float TimerTop = Spacing.ContentTop + CardHeight + 24;
    const float RewardTrackTop = TimerTop + 56;
    const float RewardStepHeight = 300;

    /// <summary>Space above and below the steps of the reward track, for the focus outline and the tick's glow.</summary>
    const float RewardTrackMargin = 20;

    static readonly Fill closedStepFill = Fill.DownwardGradient(Colours.TileTop, Colours.DarkBlue);
    static readonly Fill openStepFill = Fill.DownwardGradient(
        new(255, 253, 224),
        Colours.Reward,
        new(246, 194, 30),
        .6f
    );

    public static DailyQuestsUI Build(MainMenu menu)
    {
        var owner = new SceneObject("Daily quests");
        var canvas = new ScreenCanvas(owner);
        var page = canvas.Add(
            new Element(Place.Centre(0, 0, 0, 1080) with { AnchorMin = new(0, .5f), AnchorMax = new(1, .5f) })
        );
        DailyQuest[] cards = [.. Enumerable.Range(0, CardCount).Select(i => AddCard(owner, page, i))];
        var timer = page.Add(new Element(Place.Top(0, TimerTop, 1920 - 2 * SideMargin, 48)));
        timer.Add(new Image(Place.Left(0, 0, 40, 40), "clock", Colours.Reward));
        var track = AddRewardTrack(owner, page);

        return owner.Add(
            new DailyQuestsUI
            {
                mainMenu = menu,
                mainCanvas = canvas,
                dailyQuests = cards,
                timerText = timer.AddLabel(Place.Left(54, 0, 900, 48), TextStyle.Row, colour: Colours.Reward),
                rewardTrack = track,
                confirmWindow = DailyQuestsConfirmWindowLayout.Template.Create<DailyQuestsConfirmWindow>(),
                coins = FlyingCoins.CreateAboveHeader(owner),
                entryAnimation = () =>
                {
                    for (int i = 0; i < CardCount; i++)
                    {
                        cards[i].root.SlideIn(0, -60, .05f * i);
                    }
                    track.rewardsScrollRect.SlideIn(0, 100, .05f);
                },
            }
        );
    }

    static DailyQuest AddCard(SceneObject owner, Element page, int index)
    {
        var panel = page.Add(
            new Panel(
                Place.Top((index - 1) * (CardWidth + SpaceBetweenCards), Spacing.ContentTop, CardWidth, CardHeight)
            )
        );
        var heading = panel.Add(new Element(Place.Fill(CardInset, CardInset, CardInset, 0)));
        var plate = heading.Add(
            new Shape(Place.TopLeft(6, 0, 116, 116), Colours.Active, radius: 16, Brush.DefaultSlant)
        );
        var progress = panel.Add(new Element(Place.BottomRow(168, CardInset, CardInset, 40)));
        var buttons = panel.Add(new Element(Place.BottomRow(46, CardInset, CardInset, 96)));
        buttons.Add(new Image(Place.Left(0, 0, 54, 54), "colour-coin"));

        var card = new DailyQuest
        {
            root = panel,
            heading = heading,
            icon = plate.Add(new Image(Place.Centre(0, 0, 74, 74))),
            title = heading.AddLabel(Place.TopRow(0, 150, 0, 116), TextStyle.CardTitle, lines: 2),
            description = heading.AddLabel(Place.TopRow(134, 0, 0, 96), TextStyle.SmallBody.WithSize(30), lines: 0),
            progressCanvasGroup = progress,
            progressSlider = progress.Add(new ProgressBar(Place.Left(4, 0, 320, 30), Colours.InProgress, value: 0)),
            progressText = progress.AddLabel(Place.Right(0, 0, 166, 40), TextStyle.RowNumber, TextAlign.Right),
            buttonsCanvasGroup = buttons,
            rewardText = buttons.AddLabel(Place.Left(64, 0, 110, 60), TextStyle.Number, colour: Colours.Reward),
            claimButton = buttons.AddButton(
                Place.Right(8, 0, 320, 96),
                "mainmenu_reward_claim",
                ButtonStyle.Primary(Colours.Claim).WithFontSize(52),
                (DailyQuestsUI screen) => screen.dailyQuests[index].ClaimDailyQuest()
            ),
            doneCanvasGroup = panel.Add(new DoneBadge(Place.Bottom(0, 56, 134, 134))),
        };
        return owner.Add(card);
    }

    static QuestRewardTrack AddRewardTrack(SceneObject owner, Element page)
    {
        var view = page.Add(
            new ScrollView(Place.TopRow(RewardTrackTop, 0, 0, RewardStepHeight + 2 * RewardTrackMargin), new(1, 0))
        );
        var row = view.Content.Add(
            new StackLayout(Place.Fill(SideMargin, RewardTrackMargin, SideMargin, RewardTrackMargin), gap: 0)
        );
        return owner.Add(
            new QuestRewardTrack
            {
                rewardsScrollRect = view,
                rewardsLayoutGroup = row,
                rewardPrefab = () => AddRewardStep(owner, row),
                arrowPrefab = () => AddArrows(owner, row),
                comingSoonPrefab = () => AddRewardTrackEnd(row),
            }
        );
    }

    static DailyQuestReward AddRewardStep(SceneObject owner, StackLayout row)
    {
        var step = row.Add(
            new PressArea(Place.TopLeft(0, 0, DailyQuestReward.ClosedWidth, RewardStepHeight)) { Slant = 0 }
        );
        step.Add(new Shape(Place.Fill(), closedStepFill, radius: 10));
        var bright = step.Add(new Shape(Place.Fill(), Colour.White, radius: 10));
        bright.Add(new Shape(Place.Inset(5), openStepFill, radius: 6));
        var progress = step.Add(new Element(Place.Bottom(0, 22, 220, 62)));
        return owner.Add(
            new DailyQuestReward
            {
                root = step,
                helpingBg = bright,
                icon = step.Add(new Image(Place.Centre(0, 0, 124, 124))),
                helpingIcon = step.Add(new LazyImage(Place.Centre(0, -40, 196, 196))),
                coinSprite = "colour-coins",
                kitPlaceholderSprite = "kit",
                coinsText = step.AddLabel(Place.Centre(0, 30, 140, 48), TextStyle.Number, TextAlign.Centre),
                progressCanvas = progress,
                progressText = progress.AddLabel(
                    Place.TopRow(0, 0, 0, 36),
                    TextStyle.RowNumber,
                    TextAlign.Centre,
                    Colours.DarkBlue
                ),
                progressBar = progress.Add(
                    new ProgressBar(Place.BottomRow(0, 0, 0, 20), Colours.DarkBlue, value: 0)
                    {
                        BackgroundColour = Colours.DarkBlue.ScaleAlpha(.3f),
                    }
                ),
                doneCanvasGroup = step.Add(new DoneBadge(Place.Bottom(0, 20, 60, 60))),
            }
        );
    }

    static DailyQuestArrows AddArrows(SceneObject owner, StackLayout row)
    {
        var strip = row.Add(new Element(Place.TopLeft(0, 0, 80, RewardStepHeight)));
        var arrows = Enumerable.Range(-1, 3).Select(i => strip.Add(new Image(Place.Centre(i * 19, 0, 34, 34), "next")));
        return owner.Add(new DailyQuestArrows { arrows = [.. arrows], openColor = Colour.White });
    }

    static void AddRewardTrackEnd(StackLayout row)
    {
        var card = row.Add(new Shape(Place.TopLeft(0, 0, 220, RewardStepHeight), Colours.TranslucentDark, radius: 10));
        card.Add(new Image(Place.Centre(0, -44, 84, 84), "corner", Colours.LockedIcon));
        card.AddText(
            Place.Centre(0, 56, 190, 80),
            "quest_track_end",
            TextStyle.SmallRow,
            TextAlign.Centre,
            Colours.LockedIcon,
            lines: 2
        );
    }
}
