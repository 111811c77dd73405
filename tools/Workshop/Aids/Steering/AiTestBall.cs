namespace Strikora.Workshop;

/// <summary>The ball of the steering test. It only marks which player has it.</summary>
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
