using Strikora.Content;
using Strikora.Menu;

namespace Strikora.Tests.Content;

/// <summary>
/// Compares what scenes, windows, levels and figures are built of with the recordings, down to the last number.
/// </summary>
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

    public static TheoryData<string> Templates => [.. Blueprint.Templates.Keys];

    public static TheoryData<string> Levels =>
        [.. LevelNode.All.Where(node => node.HasLayout).Select(node => node.Practice.Data).Distinct()];

    [Theory]
    [MemberData(nameof(SceneNumbers))]
    public void A_scene_is_built_as_recorded(int number)
    {
        using var game = Start();
        var load = Scenes.Load(number);
        while (!load.Built)
        {
            load.Advance();
        }
        Compare($"scene {load.Scene.Name}", Blueprint.Of(load.Scene.Objects));
    }

    [Theory]
    [MemberData(nameof(Templates))]
    public void A_template_is_built_as_recorded(string template)
    {
        using var game = Start();
        Compare(template, Blueprint.Of(Blueprint.Templates[template]));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_level_is_built_as_recorded(string level)
    {
        using var game = Start();
        Compare($"level {level}", Blueprint.Of(LevelTemplates.Find(level)!));
    }

    [Fact]
    public void New_parts_are_as_recorded() => Compare("new parts", Blueprint.OfNewParts());

    [Fact]
    public void Figures_move_as_recorded()
    {
        Compare("footballer", Blueprint.Of(FootballerModel.Field));
        Compare("goalkeeper", Blueprint.Of(FootballerModel.Keeper));
        Compare("figure in the menu", Blueprint.Of(MenuFigure.Machine));
    }

    /// <summary>
    /// Requests a text first, which creates the language objects. Without this, they would be recorded as part of
    /// whatever is built next.
    /// </summary>
    static GameDriver Start()
    {
        var game = new GameDriver();
        _ = Loc.CurrentLanguageLabel;
        return game;
    }

    static void Compare(string name, IEnumerable<string> lines)
    {
        string[] changes = [.. Records.Differences($"blueprints/{name}", lines)];
        Assert.True(changes.Length == 0, string.Join('\n', changes));
    }
}
