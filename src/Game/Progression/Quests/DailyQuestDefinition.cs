namespace Strikora.Progression;

public sealed class DailyQuestDefinition
{
    public string Name { get; init; } = "";

    /// <summary>One of the quest ids of <see cref="Core"/>.</summary>
    public int Id { get; init; }

    /// <summary>The one difficulty, plus 1, for which it may be drawn; 0 for any.</summary>
    public int ForcedDifficulty { get; init; }

    /// <summary>The count needed for each difficulty; a forced quest has one.</summary>
    public int[] Values { get; init; } = [];
    public string Icon { get; init; } = "";

    public string Title => Loc.Get($"quest_{Id}_title", "");
    public string LocalizedDescription => Loc.Get($"quest_{Id}_desc", Name.ToUpperInvariant());

    public bool Suits(int difficulty) => ForcedDifficulty <= 0 || ForcedDifficulty == difficulty + 1;

    public int Target(int difficulty) => Values.ElementAtOrDefault(ForcedDifficulty > 0 ? 0 : difficulty);
}
