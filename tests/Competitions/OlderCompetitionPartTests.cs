namespace Strikora.Tests.Competitions;

public sealed class OlderCompetitionPartTests : IDisposable
{
    /// <summary>
    /// Maximum seconds until the press has its effect. A match takes long, since it presents its teams first.
    /// </summary>
    const float TimeoutSeconds = 30;

    readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("season summary", "label_wins", "label_continue", "Matchday 6")]
    [InlineData("tournament summary", "menu_tournament", "label_startnew", "label_pickteam")]
    [InlineData("older match preview", "label_attack", "pratcise_play", "tap_play")]
    [InlineData("older cup parts", "Group A", "check", "2-1")]
    public void Each_development_scene_shows_its_part_of_a_competition_and_its_button_works(
        string scene,
        string shown,
        string button,
        string follows
    )
    {
        DevelopmentScenes.Load(scene);
        game.WaitFor(shown);
        game.Press(button);
        game.WaitFor(follows, TimeoutSeconds);
    }
}
