namespace Strikora.Progression;

public abstract class CupDatabase<T> : BaseLevelDatabase<T>
    where T : CupDefinition { }
