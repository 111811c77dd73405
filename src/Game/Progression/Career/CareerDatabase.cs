namespace Strikora.Progression;

public sealed class CareerDatabase : BaseLevelDatabase<CareerDefinition>
{
    public CareerDefinition? GetCareerByPratcise(int pratcise) =>
        pratcise <= 0 ? null : AllLevels.FirstOrDefault(c => c.PratciseId == pratcise);

    public IEnumerable<CareerDefinition> AllPratcisesOfTypeComplete(BasicsPracticeType type) =>
        AllLevels.Where(c => c.PratciseType == type);
}
