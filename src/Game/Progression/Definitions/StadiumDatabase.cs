namespace Strikora.Progression;

public sealed class StadiumDatabase : BaseLevelDatabase<StadiumDefinition>;
