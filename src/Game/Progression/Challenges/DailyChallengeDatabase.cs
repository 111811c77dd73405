namespace Strikora.Progression;

public sealed class DailyChallengeDatabase : BaseLevelDatabase<DailyChallengeDefinition>
{
    public DailyChallengeSpecialDefinition[] SpecialModes { get; init; } = [];

    public int SpecialSize => SpecialModes.Length;
    public IEnumerable<DailyChallengeSpecialDefinition> AllSpecialModes => SpecialModes;

    public DailyChallengeDefinition? GetChallengeByPratcise(int practiceId) =>
        practiceId <= 0 ? null : AllLevels.FirstOrDefault(c => c.PratciseId == practiceId);

    public DailyChallengeSpecialDefinition? GetSpecialModeById(int id) => Array.Find(SpecialModes, s => s.Id == id);

    public DailyChallengeSpecialDefinition? GetSpecialModeByType(SpecialMode modeType) =>
        Array.Find(SpecialModes, s => s.ModeType == modeType);

    /// <summary>-1 asks for any division.</summary>
    public DailyChallengeSpecialDefinition? SpecialModeByDivision(int division) =>
        SpecialModesByDivision(division).FirstOrDefault();

    public IEnumerable<DailyChallengeSpecialDefinition> SpecialModesByDivision(int division) =>
        SpecialModes.Where(s => division == -1 || s.Division == division);
}
