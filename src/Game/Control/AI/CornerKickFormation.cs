namespace Strikora.Control;

/// <summary>The positions of a team's players at a corner kick, written for the bottom right corner of the pitch.</summary>
public class CornerKickFormation : TeamPositionsBase;
