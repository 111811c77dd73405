namespace Strikora.Progression;

public sealed class DailyQuestDefinition
{
    public string Name { get; init; } = "";

    /// <summary>Id of the quest, one of the constants in <see cref="Core"/>.</summary>
    public int Id { get; init; }

    /// <summary>The only difficulty for which the quest can be drawn, counted from 1; 0 stands for any.</summary>
    public int ForcedDifficulty { get; init; }

    /// <summary>
    /// The count that completes the quest, for each difficulty. A quest with a forced difficulty has only one.
    /// </summary>
    public int[] Values { get; init; } = [];
    public string Icon { get; init; } = "";

    public string Title => Loc.Get($"quest_{Id}_title", "");
    public string LocalizedDescription => Loc.Get($"quest_{Id}_desc", Name.ToUpperInvariant());

    public bool AllowsDifficulty(int difficulty) => ForcedDifficulty <= 0 || ForcedDifficulty == difficulty + 1;

    public int Target(int difficulty) => Values.ElementAtOrDefault(ForcedDifficulty > 0 ? 0 : difficulty);
}
