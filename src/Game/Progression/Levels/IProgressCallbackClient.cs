namespace Strikora.Progression;

/// <summary>Receives callbacks when the result of a level changes the player's progress.</summary>
public interface IProgressCallbackClient
{
    /// <summary>Called when a level was won for the first time.</summary>
    void AfterCompleteProgress(BaseCareerDefinition dDef, GameType type) { }

    /// <summary>Called when the player has just qualified for the next stage.</summary>
    void AfterContinueProgress(GameType type);

    /// <summary>Called when a level was won again.</summary>
    void AfterOpenAlreadyComplete(GameType type);
}
