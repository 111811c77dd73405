namespace Strikora.Progression;

/// <summary>A match with special rules at the end of a cycle of daily challenges, as the data defines it.</summary>
public sealed class DailyChallengeSpecialDefinition : BaseCareerDefinition
{
    /// <summary>Id of the career node that stores whether the player has unlocked this mode.</summary>
    public int UniqueID { get; init; }
    public int MatchId { get; init; }
    public int Division { get; init; }
    public string Icon { get; init; } = "";
    public SpecialMode ModeType { get; init; }

    public override string LocalizedTitle => Text(Title, "specialchallenge_{0}_title", Id);
    public override string LocalizedLongDescription => GetLongDescription("specialchallenge_{0}_long", Id);
}
