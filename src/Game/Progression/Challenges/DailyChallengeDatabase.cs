using System.Text.Json.Serialization;

namespace Strikora.Progression;

public sealed class DailyChallengeDatabase : BaseLevelDatabase<DailyChallengeDefinition>
{
    [JsonPropertyName("specialModes")]
    public DailyChallengeSpecialDefinition[] AllSpecialModes { get; init; } = [];

    public int SpecialSize => AllSpecialModes.Length;

    public DailyChallengeDefinition? GetChallengeByPratcise(int practiceId) =>
        practiceId <= 0 ? null : AllLevels.FirstOrDefault(c => c.PratciseId == practiceId);

    public DailyChallengeSpecialDefinition? GetSpecialModeById(int id) => Array.Find(AllSpecialModes, s => s.Id == id);

    public DailyChallengeSpecialDefinition? GetSpecialModeByType(SpecialMode modeType) =>
        Array.Find(AllSpecialModes, s => s.ModeType == modeType);

    /// <summary>Returns the first special mode of a division; -1 stands for any division.</summary>
    public DailyChallengeSpecialDefinition? SpecialModeByDivision(int division) =>
        SpecialModesByDivision(division).FirstOrDefault();

    public IEnumerable<DailyChallengeSpecialDefinition> SpecialModesByDivision(int division) =>
        AllSpecialModes.Where(s => division == -1 || s.Division == division);
}
