using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The popup that shows a kit won on the reward track of the daily quests.</summary>
static class DailyQuestsConfirmWindowLayout
{
    public static readonly Template Template = new("DailyQuestsConfirmWindow", Build);

    static void Build(SceneObject owner)
    {
        var popup = new ProductPopup(owner);
        var panel = popup.Frame.Panel;
        popup.Background.Sprite = "Shop/exclusive";
        popup.Title.Colour = Colours.Reward;
        var info = panel.AddLabel(ProductPopup.PlaceInTextColumn(320, 170), TextStyle.Body, lines: 0);
        info.VerticalAlign = 0;

        var window = new DailyQuestsConfirmWindow
        {
            canvas = popup.Frame.Canvas,
            logo = popup.Logo,
            title = popup.Title,
            type = popup.ProductKind,
            info = info,
            animator = popup.Frame.AddStateMachine<DailyQuestsConfirmWindow>(
                onHidden: window => window.HideEvent(),
                onShown: window => window.ShowEvent()
            ),
        };
        var place = ProductPopup.PlaceOfButton(Spacing.ScreenMargin, 560);
        window.canvas.MainButton = panel.AddButton(
            place,
            "label_continue",
            ButtonStyle.Bright(Colours.Claim),
            window.ButtonClicked
        );
        owner.Add(window);
    }
}
