namespace Strikora.Progression;

/// <summary>The base of the player's progress in a mode, each kept in a file of its own.</summary>
public abstract class IGameModeProgress
{
    public virtual void SaveProgress() { }

    /// <summary>True when there is a state afterwards.</summary>
    public virtual bool LoadProgress(bool force) => false;

    /// <summary>The version of the loaded state, and the one written today.</summary>
    public virtual int Version => 0;
    public virtual int CurrentVersion => 0;
    public bool WasUpdated => Version != CurrentVersion;

    /// <summary>The kit chosen for the player's own team in this mode.</summary>
    public virtual void SetCurrentKit(KitType type, int kitId) { }

    public virtual void GetCurrentKit(out KitType type, out int kitId)
    {
        type = KitType.Home;
        kitId = 0;
    }
}
