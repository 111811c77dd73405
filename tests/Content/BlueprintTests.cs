using Strikora.Content;
using Strikora.Menu;

namespace Strikora.Tests.Content;

/// <summary>Compares with the recordings how scenes, windows, levels and figures are built, including all numbers.</summary>
[Trait("Share", "screens")]
public class BlueprintTests
{
    /// <summary>Numbers of the scenes to compare. All other scenes use the same builder as one of these.</summary>
    static readonly int[] scenes =
    [
        GameScenes.First,
        Core.SceneMainMenu,
        Core.SceneMain,
        Core.SceneMainBg,
        Core.SceneMatchDay,
        Core.ScenePratcise,
        Core.SceneCrowd,
        Core.SceneStadionKingdom,
        Core.SceneStadionDruhy,
        Core.SceneMainMenuRewardScreen,
        Core.SceneTrophyRoom,
        Core.SceneLevelUp,
        Core.SceneDivisionUp,
        Core.SceneSplash,
    ];

    public static TheoryData<int> SceneNumbers => [.. scenes];

    public static TheoryData<string> TemplateNames => [.. Blueprint.Templates.Keys];

    public static TheoryData<string> Levels =>
        [.. LevelNode.All.Where(node => node.HasLayout).Select(node => node.Practice.Data).Distinct()];

    [Theory]
    [MemberData(nameof(SceneNumbers))]
    public void A_scene_is_built_as_recorded(int number)
    {
        using var game = StartGame();
        var load = Scenes.Load(number);
        while (!load.IsBuilt)
        {
            load.Advance();
        }
        Compare($"scene {load.Scene.Name}", Blueprint.GetLines(load.Scene.Objects));
    }

    [Theory]
    [MemberData(nameof(TemplateNames))]
    public void A_template_is_built_as_recorded(string template)
    {
        using var game = StartGame();
        Compare(template, Blueprint.GetLines(Blueprint.Templates[template]));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_level_is_built_as_recorded(string level)
    {
        using var game = StartGame();
        Compare($"level {level}", Blueprint.GetLines(LevelTemplates.Find(level)!));
    }

    [Fact]
    public void New_components_and_elements_have_the_recorded_values() =>
        Compare("new parts", Blueprint.GetLinesOfNewObjects());

    [Fact]
    public void The_state_machines_of_figures_are_built_as_recorded()
    {
        Compare("footballer", Blueprint.GetLines(FootballerModel.FieldPlayerStateMachine));
        Compare("goalkeeper", Blueprint.GetLines(FootballerModel.KeeperStateMachine));
        Compare("figure in the menu", Blueprint.GetLines(MenuFigureStateMachine.Machine));
    }

    /// <summary>
    /// Requests a text first, which creates the language objects. Without this, they would be recorded as part of
    /// whatever is built next.
    /// </summary>
    static GameDriver StartGame()
    {
        var game = new GameDriver();
        _ = Loc.CurrentLanguageLabel;
        return game;
    }

    static void Compare(string name, IEnumerable<string> lines)
    {
        string[] changes = [.. RecordedFiles.FindDifferences($"blueprints/{name}", lines)];
        Assert.True(changes.Length == 0, string.Join('\n', changes));
    }
}
