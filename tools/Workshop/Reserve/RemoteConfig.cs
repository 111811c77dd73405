namespace Strikora.Workshop;

/// <summary>Remote configuration. The game is offline, so none ever arrives.</summary>
public sealed class RemoteConfig
{
    static RemoteConfig? _instance;

    public static RemoteConfig Instance => _instance ??= new();

    public bool IsLoaded => false;
    public bool IsFetched => false;
}
