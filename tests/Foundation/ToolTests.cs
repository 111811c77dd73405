using Engine.Interface;

namespace Strikora.Tests.Foundation;

public class ToolTests : IAdPopupWindowClient, IRateWindowClient
{
    readonly List<string> told = [];

    void IAdPopupWindowClient.AdPopupHideCallback(bool goToShop) => told.Add($"shop {goToShop}");

    void IRateWindowClient.DialogRatePopupHideCallback() => told.Add("rated");

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.Frame(1 / 60f);
        }
    }

    static T Popup<T>(Func<StateMachine, T> create, Action<T> hidden)
        where T : DormantPopup
    {
        var owner = new SceneObject("popup");
        var machine = new StateMachine();
        var popup = create(machine);
        var show = machine.Trigger("show");
        var hide = machine.Trigger("hide");
        machine.State("rest");
        machine.State("show");
        machine.State("hide", .1f).Call(1, () => hidden(popup));
        machine.FromAny("show", show);
        machine.FromAny("hide", hide);
        owner.Add(machine);
        return owner.Add(popup);
    }

    [Fact]
    public void The_offer_tells_whether_the_player_wants_to_the_shop_once_it_has_gone()
    {
        var popup = Popup(machine => new AdPopup { animator = machine }, p => p.HideFinished());
        popup.Cancel();
        popup.Setup(this);
        Frames(2);
        popup.ButtonClicked();
        popup.Cancel();
        Assert.Empty(told);
        Frames(10);
        Assert.Equal(["shop True"], told);
    }

    [Fact]
    public void Stars_shine_up_to_the_one_that_was_pressed_and_thanks_follow()
    {
        var stars = Enumerable.Range(0, 5).Select(_ => new Image(Place.Fill())).ToArray();
        var popup = Popup(
            machine => new RateWindow
            {
                animator = machine,
                stars = stars,
                rateWindow = new(Place.Fill()),
                thanksWindow = new(Place.Fill()),
            },
            p => p.HideFinished()
        );
        popup.Setup(this);
        Frames(1);
        popup.RateStar(3);
        Assert.Equal([true, true, true, false, false], stars.Select(s => s.Colour == Core.CareerColor));
        Assert.True(popup.thanksWindow.Shown && !popup.rateWindow.Shown);
        Frames(135);
        Assert.Equal(["rated"], told);
        popup.RateStar(5);
        Assert.NotEqual(Core.CareerColor, stars[4].Colour);
    }

    [Fact]
    public void A_stopwatch_shows_the_seconds_within_the_minute() =>
        Assert.Equal("5.250s", Strikora.Foundation.Diagnostics.Timer.Format(TimeSpan.FromSeconds(65.25)));

    [Theory]
    [InlineData(1000, "0.00B")]
    [InlineData(1048576, "1.00MB")]
    [InlineData(157810688, "150.50MB")]
    public void Memory_is_told_in_megabytes(long bytes, string shown) => Assert.Equal(shown, DebugMemory.Format(bytes));

    [Fact]
    public void The_preview_goes_round()
    {
        var preview = new SceneObject("preview").Add(new AnimPreviewScript { player = new SceneObject("player") });
        preview.PreviousAnim();
        Assert.Equal(10, preview.AnimIndex);
        preview.NextAnim();
        Assert.Equal(0, preview.AnimIndex);
    }
}
