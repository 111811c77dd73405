namespace Strikora.Tests.Menu;

public class ClaimTests
{
    [Theory]
    [InlineData("achievements")]
    [InlineData("quests")]
    [InlineData("career-trophy-waits")]
    [InlineData("cup-copa-trophy")]
    [InlineData("challenges-trophy")]
    public void A_claim_is_saved_together_with_all_that_it_changes(string screen)
    {
        using var game = new GameDriver();
        ScreenTable.OpenersByScreenName[screen](game);
        JoinedSaves.AssertWrittenTogether(() => game.Press("mainmenu_reward_claim"));
    }
}
