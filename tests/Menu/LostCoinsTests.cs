using Strikora.Menu;

namespace Strikora.Tests.Menu;

public class LostCoinsTests : MenuTest
{
    [Fact]
    public void Whoever_has_lost_his_coins_is_told_and_given_others_once()
    {
        Currency.Instance.UpdateByValue(20_000);
        SavedGames.FinishCareer();
        Device.Identifier = "another machine, and the folder came without its key";
        game.Kill();

        Scenes.Load(Core.SceneMainMenu);
        game.Until("We could not read your coins. Please take 15,000 coins as an apology.", limit: 300);
        game.Press("label_continue");
        game.AwaitMenu();
        Assert.Equal(15_000, Currency.Instance.Coins);

        game.Restart();
        Assert.False(MainMenu.Instance!.ConfirmWindow.IsUp);
        Assert.Equal(15_000, Currency.Instance.Coins);
    }
}
