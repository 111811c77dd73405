namespace Strikora.Control;

/// <summary>Where a side stands at a corner from the right half's bottom flag.</summary>
public class CornerKickFormation : TeamPositionsBase;
