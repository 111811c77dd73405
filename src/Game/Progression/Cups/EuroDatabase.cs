namespace Strikora.Progression;

public sealed class EuroDatabase : CupDatabase<EuroDefinition>;
