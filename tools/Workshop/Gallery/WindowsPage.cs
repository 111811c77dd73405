using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop.Gallery;

/// <summary>Gallery page with buttons that open every question, help page, loading indicator and bubble.</summary>
sealed class WindowsPage : GalleryPage, IConfirmWindowClient, IHelpWindowClient
{
    readonly ConfirmWindow confirm = ConfirmWindowLayout.Template.Create<ConfirmWindow>();
    readonly HelpWindow help = HelpWindowLayout.Template.Create<HelpWindow>();
    readonly LoadingAnim rings = LoadingAnimLayout.Template.Create<LoadingAnim>();
    readonly LoadingAnimSimple ring = LoadingAnimSimpleLayout.Template.Create<LoadingAnimSimple>();
    readonly PratciseBubble bubble = PratciseBubbleLayout.Template.Create<PratciseBubble>();
    readonly Bublinka message;
    readonly Label told;
    float loading;

    public WindowsPage(SceneObject owner)
    {
        Caption(60, 140, "Questions");
        for (int i = 1; i <= 9; i++)
        {
            var context = (ConfirmWindowContext)i;
            var button = Add(
                new Button(
                    Place.TopLeft(60 + (i - 1) % 5 * 366, 176 + (i - 1) / 5 * 96, 350, 80),
                    context.ToString(),
                    i == 1 ? Colours.Season : null,
                    32
                )
            );
            button.Clicked += () =>
            {
                confirm.Show();
                confirm.Setup(this, context);
            };
            Main ??= button;
        }
        told = Add(new Label(Place.TopLeft(1524, 272, 330, 80), Role.Label, 28, "") { MostLines = 0 });

        Caption(60, 392, "Help and loading");
        At(
            0,
            "Season help",
            () =>
            {
                help.Show();
                help.Setup(this, HelpWindowContext.Season);
            }
        );
        At(
            1,
            "Team help",
            () =>
            {
                help.Show();
                help.Setup(this, HelpWindowContext.UserProfileSeason);
            }
        );
        At(
            2,
            "Loading",
            () =>
            {
                rings.Show();
                rings.ResetLoading();
                loading = 2;
            }
        );
        At(
            3,
            "Short wait",
            () =>
            {
                ring.Show();
                ring.ResetLoading();
                loading = 2;
            }
        );

        message = BublinkaLayout.Build(owner, Place.BottomRight(160, 300, 0, 0));
        At(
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

        Caption(60, 560, "Bubbles in eleven directions");
        foreach (var direction in Enum.GetValues<PratciseBubbleDirection>())
        {
            int i = (int)direction;
            var button = Add(
                new Button(Place.TopLeft(60 + i % 6 * 306, 596 + i / 6 * 90, 290, 74), direction.ToString(), null, 28)
            );
            button.Clicked += () => Say(direction);
        }
    }

    void At(int n, string text, Action press) =>
        Add(new Button(Place.TopLeft(60 + n * 366, 428, 350, 80), text, Colours.Career, 32)).Clicked += press;

    void Say(PratciseBubbleDirection direction)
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

    protected override void OnUpdate(float seconds)
    {
        message.UpdateBublinka();
        if (loading <= 0)
        {
            return;
        }
        rings.UpdateLoading(seconds);
        ring.UpdateLoading(seconds);
        if ((loading -= seconds) > 0)
        {
            return;
        }
        rings.Hide();
        ring.Hide();
    }

    public void DialogCancel(ConfirmWindowContext context)
    {
        if (!told.Text.StartsWith("Yes", StringComparison.Ordinal))
        {
            told.Text = $"No: {context}";
        }
    }

    public void DialogConfirm(ConfirmWindowContext context) => told.Text = $"Yes: {context}";

    public void DialogHideCallback(ConfirmWindowContext context) => confirm.Hide();

    public void DialogHelpPopupHideCallback() => help.Hide();
}
