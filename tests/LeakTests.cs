using System.Runtime.CompilerServices;

namespace Strikora.Tests;

public class LeakTests
{
    [Theory]
    [InlineData("menu")]
    [InlineData("match")]
    [InlineData("level")]
    public void No_reference_keeps_an_ended_scene_in_memory(string scene)
    {
        using var game = new GameDriver();
        var objects = OpenAndUseScene(game, scene);

        // Opens a scene of another kind, because one of the same kind could take the old one's place in a leaking reference.
        if (scene == "menu")
        {
            game.OpenMatch();
        }
        else
        {
            game.OpenMenu();
        }
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();

        Assert.Empty(objects.Where(one => one.Reference.IsAlive).Select(one => one.Name));
    }

    [Fact]
    public void Kits_are_unloaded_after_a_match_and_loaded_again_for_the_next()
    {
        using var game = new GameDriver();
        game.OpenMatch();
        var team = game.Match.teamA.TeamDefinition!;
        var keeperKits = Database.Teams.GoalieJerseys2ndGen;
        Assert.Contains(keeperKits, kit => kit.Asset != null);

        game.OpenMenu();
        Assert.DoesNotContain(keeperKits, kit => kit.Asset != null);

        game.OpenMatch();
        Assert.False(team.Flag!.IsDisposed);
        Assert.All(game.Match.teamA.Players, player => Assert.False(player!.look!.Material!.MainTexture!.IsDisposed));
    }

    /// <summary>
    /// Opens and uses the scene in a separate method, since local variables of the test would keep the scene in memory.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static (string Name, WeakReference Reference)[] OpenAndUseScene(GameDriver game, string scene)
    {
        game.OpenMenu();
        switch (scene)
        {
            case "match":
                game.OpenMatch();
                game.KickOff();
                game.RunSeconds(5);
                game.EndMatch(userGoals: 1, opponentGoals: 0);
                break;
            case "level":
                game.OpenLevel(LevelNode.All.First(node => node.HasLayout));
                game.PlayLevel(Skill.Good);
                break;
            default:
                game.Press("home_shop");
                break;
        }
        return [.. Scenes.Loaded.SelectMany(one => one.Objects).Select(one => (one.Name, new WeakReference(one)))];
    }
}
