namespace Strikora.Foundation;

/// <summary>Reminds the player who is away. Everything is planned anew whenever the window gains or loses focus.</summary>
public sealed class Notifications : Component
{
    static Notifications? _instance;

    public static Notifications Instance =>
        _instance.Alive() ?? (_instance = World.Find<Notifications>()) ?? new SceneObject("__Notifications").Add<Notifications>();

    public void SetNotifications() => throw new NotImplementedException();

    protected override void OnWake()
    {
        _instance = _instance.Alive() ?? this;
        Object.Keep();
    }
}
