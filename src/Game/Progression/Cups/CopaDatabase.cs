namespace Strikora.Progression;

public sealed class CopaDatabase : CupDatabase<CopaDefinition>;
