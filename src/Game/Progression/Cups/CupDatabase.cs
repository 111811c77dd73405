namespace Strikora.Progression;

public abstract class CupDatabase<T> : BaseLevelDatabase<T>
    where T : CupDefinition
{
    public T? GetChallengeByPratcise(int pratcise) =>
        pratcise <= 0 ? null : AllLevels.FirstOrDefault(c => c.PratciseId == pratcise);
}
