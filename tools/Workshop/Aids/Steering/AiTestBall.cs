namespace Strikora.Workshop;

/// <summary>Shows which player of the steering test has the ball.</summary>
sealed class AiTestBall : Component
{
    public static event Action<AiTestPlayer>? OwnerChanged;

    public AiTestPlayer? owner;

    public void GiveTo(AiTestPlayer player)
    {
        if (owner != player)
        {
            owner?.GiveBall(null, recursive: false);
        }
        Transform.SetParent(player.Transform);
        Transform.LocalPosition = Vector3.Zero;
        owner = player;
        OwnerChanged?.Invoke(player);
    }
}
