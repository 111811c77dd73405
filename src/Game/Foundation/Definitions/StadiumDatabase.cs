namespace Strikora.Foundation;

public sealed class StadiumDatabase : BaseLevelDatabase<StadiumDefinition>;
