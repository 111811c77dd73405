namespace Strikora.Match;

/// <summary>
/// How the seen ball turns. On the grass it rolls as far as it goes: it is larger than the game's ball, and may lie beside
/// it for a moment. In the air and in hands it turns with that.
/// </summary>
sealed class BallRoll
{
    /// <summary>Above the ground. A ball that hops no higher rolls on.</summary>
    const float Hop = .1f;

    /// <summary>Whatever goes farther within a frame was put there.</summary>
    const float Placed = 3;

    Vector3 place;
    Quaternion turnInGame = Quaternion.Identity;

    public Quaternion Turn { get; private set; } = Quaternion.Identity;

    /// <param name="now">The middle of the seen ball.</param>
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
