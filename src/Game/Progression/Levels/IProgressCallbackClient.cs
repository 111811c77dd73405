namespace Strikora.Progression;

/// <summary>Hears what the result of a level has brought about.</summary>
public interface IProgressCallbackClient
{
    /// <summary>A level was won for the first time.</summary>
    void AfterCompleteProgress(BaseCareerDefinition dDef, GameType type) { }

    /// <summary>The player has just qualified.</summary>
    void AfterContinueProgress(GameType type);

    /// <summary>A level that had been won before was won again.</summary>
    void AfterOpenAlreadyComplete(GameType type);
}
