using Strikora.Menu;

namespace Strikora.Tests.Menu;

public class LostCoinsTests : MenuTest
{
    [Fact]
    public void A_player_whose_coins_cannot_be_read_gets_an_apology_and_new_coins_once()
    {
        Currency.Instance.UpdateByValue(20_000);
        SavedGames.WriteFinishedCareer();
        Device.Identifier = "another machine, and the folder came without its key";
        game.Kill();

        Scenes.Load(Core.SceneMainMenu);
        game.WaitFor("We could not read your coins. Please take 15,000 coins as an apology.", timeoutSeconds: 300);
        game.Press("label_continue");
        game.WaitForMenu();
        Assert.Equal(15_000, Currency.Instance.Coins);

        game.OpenMenu();
        game.WaitUntil(() => game.Menu.HasStarted);
        game.Restart();
        Assert.False(MainMenu.Instance!.ConfirmWindow.IsUp);
        Assert.Equal(15_000, Currency.Instance.Coins);
    }
}
