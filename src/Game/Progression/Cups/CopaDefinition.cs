namespace Strikora.Progression;

public sealed class CopaDefinition : CupDefinition
{
    public CopaNodeType CopaLevelType { get; init; }

    /// <summary>Id of the career level or daily challenge whose texts this level uses.</summary>
    public int SourceId { get; init; }

    public override CupNodeType NodeType => (CupNodeType)CopaLevelType;
    public override string LocalizedTitle => IsLocalized && TextSource is { } source ? source.LocalizedTitle : Title;
    public override string LocalizedLongDescription =>
        IsLocalized && TextSource is { } source ? source.LocalizedLongDescription : "";

    BaseCareerDefinition? TextSource =>
        SourceType switch
        {
            LevelSourceType.Basics => Database.Career.GetLevelDataById(SourceId),
            LevelSourceType.DailyChallenge => Database.DailyChallenges.GetLevelDataById(SourceId),
            _ => null,
        };
}
