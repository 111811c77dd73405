namespace Strikora.Foundation;

/// <summary>Remote configuration. The game is offline, so none ever arrives.</summary>
public sealed class RemoteConfig
{
    static RemoteConfig? _instance;
    bool _init;

    public static RemoteConfig Instance
    {
        get
        {
            _instance ??= new();
            _instance.Init();
            return _instance;
        }
    }

    public bool IsLoaded => false;
    public bool IsFetched => false;

    public void Init() => _init = true;

    internal bool IsReady => _init;
}
