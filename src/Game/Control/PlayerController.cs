namespace Strikora.Control;

/// <summary>What a footballer of the first generation is steered by. None of the game's players is one.</summary>
public abstract class PlayerController : AbstractController;
