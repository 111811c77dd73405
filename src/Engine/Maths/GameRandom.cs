namespace Engine;

/// <summary>The random numbers that decide the course of the game. The same seed gives the same match.</summary>
public static class GameRandom
{
    static readonly RandomSource game = new();

    /// <summary>
    /// Random numbers for what is only seen or heard, such as sounds, faces and celebrations. They don't affect the
    /// course of the game.
    /// </summary>
    public static RandomSource Presentation { get; } = new();

    /// <inheritdoc cref="RandomSource.Seed"/>
    public static void Seed(int seed)
    {
        game.Seed(seed);
        Presentation.Seed(seed);
    }

    /// <inheritdoc cref="RandomSource.Value"/>
    public static float Value => game.Value;

    /// <inheritdoc cref="RandomSource.Range(int, int)"/>
    public static int Range(int min, int maxExclusive) => game.Range(min, maxExclusive);

    public static float Range(float min, float max) => game.Range(min, max);
}
