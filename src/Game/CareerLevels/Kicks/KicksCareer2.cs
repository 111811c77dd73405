namespace Strikora.CareerLevels;

/// <summary>Penalties, taken or kept. Its rules are those of the drill.</summary>
public sealed class KicksCareer2 : PenaltyPratcise;
