namespace Strikora.Match;

/// <summary>
/// Rotation of the visible ball. On the grass it rolls as far as it moves. In the air and in hands it rotates like the
/// actual ball.
/// </summary>
sealed class BallRoll
{
    /// <summary>Height in units above the ground. A ball that hops no higher goes on rolling.</summary>
    const float Hop = .1f;

    /// <summary>Distance in units. A ball that moves farther within a frame was put there, and doesn't roll.</summary>
    const float Placed = 3;

    Vector3 place;
    Quaternion turnInGame = Quaternion.Identity;

    public Quaternion Turn { get; private set; } = Quaternion.Identity;

    /// <param name="now">Centre of the visible ball.</param>
    public void Follow(Vector3 now, Quaternion inGame)
    {
        var way = (now - place).Flat();
        var spin = inGame * Quaternion.Conjugate(turnInGame);
        (place, turnInGame) = (now, inGame);
        float length = way.Length();
        if (now.Y > Sheet.BallDrawnRadius + Hop || length > Placed)
        {
            Turn = Quaternion.Normalize(spin * Turn);
        }
        else if (length > 0)
        {
            float angle = length / Sheet.BallDrawnRadius * Maths.ToDegrees;
            Turn = Quaternion.Normalize(Maths.Turn(angle, new Vector3(way.Z, 0, -way.X)) * Turn);
        }
    }
}
