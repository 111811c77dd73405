namespace Strikora.Progression;

/// <summary>A node of the career map, as the data defines it.</summary>
public sealed class CareerDefinition : BaseCareerDefinition
{
    public CareerNodeType Type { get; init; }
    public BasicsPracticeType PratciseType { get; init; }
    public string Label { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>
    /// Player level shown in the text of a locked node. It has no effect: the node opens when its
    /// <see cref="PreviousNodes"/> are completed.
    /// </summary>
    public int RequiredLevel { get; init; }

    /// <summary>Id of the node to which the result window continues, or 0 to return to the map.</summary>
    public int NextNodeId { get; init; }
    public int[] PreviousNodes { get; init; } = [];

    public bool IsUsed => NextNodeId > 0 || PreviousNodes.Any(id => id > 0);

    public override string LocalizedTitle => Text(Title, "career_{0}_title", Id);
    public override string LocalizedLongDescription => GetLongDescription("career_{0}_long", Id);
    public string LocalizedDescription => Text(Description, "career_{0}_short", Id);
    public string LocalizedLabel => Text(Label, "career_{0}_label", Id);
    public string LocalizedDescriptionLocked =>
        IsLocalized ? Loc.GetFormatted("menu_unlock", Loc.GetFormatted("menu_unlock_num", RequiredLevel)) : "";
}
