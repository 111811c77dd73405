namespace Strikora.Progression;

/// <summary>Base class for the player's progress in a mode. Each mode has a save file of its own.</summary>
public abstract class IGameModeProgress
{
    public virtual void SaveProgress() { }

    /// <summary>Loads the save file. Returns false if it contains no valid progress.</summary>
    public virtual bool LoadProgress(bool force) => false;

    /// <summary>
    /// Version of the loaded progress. <see cref="CurrentVersion"/> is the one that the game writes today.
    /// </summary>
    public virtual int Version => 0;
    public virtual int CurrentVersion => 0;
    public bool WasUpdated => Version != CurrentVersion;

    /// <summary>Stores the kit that the player has chosen for the team in this mode.</summary>
    public virtual void SetCurrentKit(KitType type, int kitId) { }

    public virtual void GetCurrentKit(out KitType type, out int kitId)
    {
        type = KitType.Home;
        kitId = 0;
    }
}
