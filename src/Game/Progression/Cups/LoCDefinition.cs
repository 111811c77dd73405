using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>A node on the map of the league of champions (LoC), as the data defines it.</summary>
public sealed class LoCDefinition : CupDefinition
{
    const string ChampionsTitleLocFormat = "champions_{0}_title";
    const string ChampionsLongDescLocFormat = "champions_{0}_long";

    [JsonPropertyName("locLevelType")]
    public LoCNodeType LoCLevelType { get; init; }

    public override CupNodeType NodeType =>
        LoCLevelType switch
        {
            LoCNodeType.PlayoffMatch => CupNodeType.PlayoffMatch,
            LoCNodeType.Trophy => CupNodeType.Trophy,
            var same => (CupNodeType)same,
        };

    // The numbers of the texts are one lower than the ids, because id 1 is the choice of a club.
    public override string LocalizedTitle => Text(Title, ChampionsTitleLocFormat, Id - 1);
    public override string LocalizedLongDescription => GetLongDescription(ChampionsLongDescLocFormat, Id - 1);
}
