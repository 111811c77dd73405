namespace Strikora.Progression;

/// <summary>The match with special rules that waits at the end of a cycle.</summary>
public sealed class DailyChallengeSpecialDefinition : BaseCareerDefinition
{
    /// <summary>The career stop that remembers that the player has met this mode.</summary>
    public int UniqueID { get; init; }
    public int MatchId { get; init; }
    public int Division { get; init; }
    public string Icon { get; init; } = "";
    public SpecialMode ModeType { get; init; }

    public override string LocalizedTitle => Text(Title, "specialchallenge_{0}_title", Id);
    public override string LocalizedLongDescription => LongText("specialchallenge_{0}_long", Id);
}
