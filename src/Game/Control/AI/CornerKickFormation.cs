namespace Strikora.Control;

/// <summary>The positions of a team's players at a corner kick from the bottom flag of the right half.</summary>
public class CornerKickFormation : TeamPositionsBase;
