using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.TournamentScreens;

namespace Strikora.Workshop.Gallery;

/// <summary>Gallery page with buttons that open every question, help page, loading indicator and bubble.</summary>
sealed class WindowsPage : GalleryPage, IConfirmWindowClient, IHelpWindowClient
{
    readonly ConfirmWindow confirm = ConfirmWindowLayout.Template.Create<ConfirmWindow>();
    readonly HelpWindow help = HelpWindowLayout.Template.Create<HelpWindow>();
    readonly LoadingAnim loadingRings = LoadingAnimLayout.Template.Create<LoadingAnim>();
    readonly LoadingAnimSimple loadingRing = LoadingAnimSimpleLayout.Template.Create<LoadingAnimSimple>();
    readonly PratciseBubble bubble = PratciseBubbleLayout.Template.Create<PratciseBubble>();
    readonly Bublinka message;
    readonly Label answerLabel;
    float loadingSecondsLeft;

    public WindowsPage(SceneObject owner)
    {
        AddCaption(60, 140, "Questions");
        foreach (var (i, context) in Enum.GetValues<ConfirmWindowContext>()[1..].Index())
        {
            var button = Add(
                new Button(
                    Place.TopLeft(60 + i % 6 * 306, 176 + i / 6 * 96, 290, 80),
                    context.ToString(),
                    i == 0 ? Colours.Season : null,
                    28
                )
            );
            button.Clicked += () =>
            {
                answerLabel!.Text = "";
                confirm.Show();
                confirm.Setup(this, context);
            };
            InitialFocus ??= button;
        }
        answerLabel = Add(new Label(Place.TopLeft(1590, 272, 290, 80), TextRole.Label, 28, "") { MaxLines = 0 });

        AddCaption(60, 392, "Help and loading");
        AddOpenButton(
            0,
            "Season help",
            () =>
            {
                help.Show();
                help.Setup(this, HelpWindowContext.Season);
            }
        );
        AddOpenButton(
            1,
            "Team help",
            () =>
            {
                help.Show();
                help.Setup(this, HelpWindowContext.UserProfileSeason);
            }
        );
        AddOpenButton(
            2,
            "Loading",
            () =>
            {
                loadingRings.Show();
                loadingRings.ResetLoading();
                loadingSecondsLeft = 2;
            }
        );
        AddOpenButton(
            3,
            "Short wait",
            () =>
            {
                loadingRing.Show();
                loadingRing.ResetLoading();
                loadingSecondsLeft = 2;
            }
        );

        message = BublinkaLayout.Build(owner, Place.BottomRight(160, 300, 0, 0));
        AddOpenButton(
            4,
            "Message",
            () =>
                message.ShowBublinka(
                    anchoredPos: false,
                    2,
                    noads: false,
                    error: false,
                    PratciseBubbleDirection.RightTop
                )
        );

        AddCaption(60, 560, "Bubbles in eleven directions");
        foreach (var direction in Enum.GetValues<PratciseBubbleDirection>())
        {
            int i = (int)direction;
            var button = Add(
                new Button(Place.TopLeft(60 + i % 6 * 306, 596 + i / 6 * 90, 290, 74), direction.ToString(), null, 28)
            );
            button.Clicked += () => ShowBubble(direction);
        }
    }

    void AddOpenButton(int n, string text, Action press) =>
        Add(new Button(Place.TopLeft(60 + n * 366, 428, 350, 80), text, Colours.Career, 32)).Clicked += press;

    void ShowBubble(PratciseBubbleDirection direction)
    {
        bubble.Setup(
            Loc.Get("career_13_long", "?"),
            new(0, -250),
            false,
            direction,
            direction is PratciseBubbleDirection.Center
        );
        bubble.Show();
    }

    public override void Close()
    {
        base.Close();
        bubble.DefaultState();
        message.HideBublinka(disable: true);
    }

    protected override void OnUpdate(float seconds)
    {
        message.UpdateBublinka();
        if (loadingSecondsLeft <= 0)
        {
            return;
        }
        loadingRings.UpdateLoading(seconds);
        loadingRing.UpdateLoading(seconds);
        if ((loadingSecondsLeft -= seconds) > 0)
        {
            return;
        }
        loadingRings.Hide();
        loadingRing.Hide();
    }

    public void DialogCancel(ConfirmWindowContext context)
    {
        if (!answerLabel.Text.StartsWith("Yes", StringComparison.Ordinal))
        {
            answerLabel.Text = $"No: {context}";
        }
    }

    public void DialogConfirm(ConfirmWindowContext context) => answerLabel.Text = $"Yes: {context}";

    public void DialogHideCallback(ConfirmWindowContext context) => confirm.Hide();

    public void DialogHelpPopupHideCallback() => help.Hide();
}
