namespace Strikora.Control;

/// <summary>What a computer player can do; his body carries it out.</summary>
public interface IPlayerBody : IPlayerView
{
    bool IsLocked { get; }
    bool CanShoot { get; }
    bool CanPass { get; }
    bool CanTackle { get; }

    void ShootBall(Vector3 position, float power);
    void PassBall(IPlayerView? pasee, Vector3 position);
    void TacklePlayer(IPlayerView target);
    void MoveAndChangeState(Vector3 position);
    void StopMovement();
    void LookAt(Vector3 position);
}
