namespace Strikora.Workshop;

/// <summary>A node of the career, the daily challenges or a cup that starts a level.</summary>
public sealed record LevelNode(GameType Type, int Id)
{
    static readonly (GameType Type, string Name)[] modes =
    [
        (GameType.Pratcise, "career"),
        (GameType.DailyChallenge, "daily"),
        (GameType.Copa, "copa"),
        (GameType.Euro, "euro"),
        (GameType.LoC, "loc"),
    ];

    /// <summary>All nodes that start a level, in the order of their practice ids.</summary>
    public static IEnumerable<LevelNode> All =>
        modes
            .SelectMany(mode => GetNodeIds(mode.Type).Select(id => new LevelNode(mode.Type, id)))
            .Where(node => PratciseGame.FindMapNode(node.Type, node.Id) != null && node.Practice.Data != "")
            .OrderBy(node => node.Practice.Id);

    public BaseCareerDefinition Definition => PratciseGame.FindMapNode(Type, Id)!;

    public PratciseDefinition Practice => Database.Pratcises.GetPratciseById(Definition.PratciseId)!;

    public bool HasLayout => LevelTemplates.Find(Practice.Data) != null;

    /// <summary>Finds a node by a name such as "career 36" or "daily 4".</summary>
    public static LevelNode FindByName(string name) => All.First(node => node.ToString() == name);

    /// <summary>Returns the first node that starts the practice with this id.</summary>
    public static LevelNode FindByPractice(int practiceId) => All.First(node => node.Practice.Id == practiceId);

    /// <summary>Makes this node the next game in <see cref="GameInfo"/>, as the screen of its mode does.</summary>
    public void SetAsNextGame()
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        switch (Type)
        {
            case GameType.DailyChallenge:
                info.SetChallengeGame(Id, SpecialMode.None);
                break;
            case GameType.Copa:
                info.SetCopaGame(Id);
                break;
            case GameType.Euro:
                info.SetEuroGame(Id);
                break;
            case GameType.LoC:
                info.SetLoCGame(Id);
                break;
            default:
                info.SetPratciseGame(Id);
                break;
        }
    }

    public override string ToString() => $"{Array.Find(modes, mode => mode.Type == Type).Name} {Id}";

    static IEnumerable<int> GetNodeIds(GameType type)
    {
        IEnumerable<BaseCareerDefinition> levels = type switch
        {
            GameType.DailyChallenge => Database.DailyChallenges.AllLevels,
            GameType.Copa => Database.Copa.AllLevels,
            GameType.Euro => Database.Euro.AllLevels,
            GameType.LoC => Database.LoC.AllLevels,
            _ => Database.Career.AllLevels,
        };
        return levels.Select(level => level.Id);
    }
}
