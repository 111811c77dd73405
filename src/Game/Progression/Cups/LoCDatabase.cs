namespace Strikora.Progression;

public sealed class LoCDatabase : CupDatabase<LoCDefinition>;
