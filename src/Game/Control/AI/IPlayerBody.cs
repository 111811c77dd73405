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

    /// <summary>He minds his place while others see to the ball: without haste, and without following every change of mind.</summary>
    void KeepPlace(Vector3 position);
    void StopMovement();

    /// <summary>Turns to a point where he stands, as one turns who has time.</summary>
    void Watch(Vector3 position);
}
