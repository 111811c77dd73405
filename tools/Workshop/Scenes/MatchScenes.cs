namespace Strikora.Workshop;

/// <summary>Scenes that open a match without any menu.</summary>
static class MatchScenes
{
    /// <summary>A quick match with the user in control of the home team.</summary>
    [DevelopmentScene("match")]
    internal static void PlayMatch(Scene scene) => Open(userPlays: true);

    /// <summary>A quick match in which the computer plays both teams.</summary>
    [DevelopmentScene("watch")]
    static void WatchMatch(Scene scene) => Open(userPlays: false);

    /// <summary>
    /// A match between computer teams. Tab selects one player after another, and the pitch shows how the selected one chooses
    /// where to run.
    /// </summary>
    [DevelopmentScene("thinking")]
    static void ShowDecisions(Scene scene)
    {
        new SceneObject("Thinking").Add<RegionsUI>().Object.KeepAcrossScenes();
        ChangeEveryMatch(match => match.PauseOnAIUpdate = true);
        Open(userPlays: false);
    }

    /// <summary>
    /// A quick match with the older kind of players and goalkeepers, <see cref="PlayerGeneration.First"/>.
    /// </summary>
    [DevelopmentScene("first generation")]
    static void PlayFirstGenerationMatch(Scene scene)
    {
        FirstGenerationTemplates.UseInEveryMatch();
        Open(userPlays: true);
    }

    /// <summary>Makes a change to every match that is opened afterwards.</summary>
    public static void ChangeEveryMatch(Action<Game> change) =>
        Scenes.Define(
            Core.SceneMain,
            "Match",
            scene =>
            {
                MatchScene.Build(scene);
                change(scene.Find<Game>()!);
            }
        );

    static void Open(bool userPlays)
    {
        SetUpQuickMatch(userPlays);
        Scenes.Load(Core.SceneMain);
    }

    /// <summary>The first match of the career that begins at this minute of play.</summary>
    internal static CareerDefinition FindCareerMatch(int startMinute) =>
        Database.Career.AllLevels.First(level =>
            Database.Pratcises.GetPratciseById(level.PratciseId) is { MatchId: > 0 } practice
            && Database.Pratcises.GetPratciseMatchById(practice.MatchId)!.StartTime == startMinute
        );

    internal static void SetUpQuickMatch(bool userPlays)
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetHomeTeamId(17, userPlays, KitType.Home, 0);
        info.SetAwayTeamId(65, false, KitType.Away, 0);
        info.SetQuickMatchGame(TeamType.Club);
        info.SetGameParams(1, 1, 1, SpecialMode.None);
    }
}
