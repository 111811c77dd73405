namespace Strikora.Tests.Competitions;

public sealed class CupEndPopupTests : IDisposable
{
    readonly GameDriver game = new();

    public CupEndPopupTests() => SavedGames.WriteFinishedCareer();

    public void Dispose() => game.Dispose();

    /// <summary>The press stops the jingle, but must not stop the button's click sound.</summary>
    [Fact]
    public void The_button_of_the_popup_at_the_end_of_a_cup_makes_a_click_sound()
    {
        game.OpenMenu();
        game.Menu.CupFinished(Core.TypeCopaPlayoff, eventUpdate: false);
        game.WaitFor("label_continue");

        game.Menu.cupFinishedWindow.TriggerHide();

        Assert.True(AudioManager.Instance!.IsPlaying);
    }
}
