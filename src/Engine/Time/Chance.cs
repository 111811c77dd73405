namespace Engine;

/// <summary>The game's random numbers: the same seed gives the same game.</summary>
public static class Chance
{
    static readonly Dice game = new();

    /// <summary>
    /// Random numbers for what is only seen or heard, such as sounds, faces and celebrations. They don't affect the
    /// course of the game.
    /// </summary>
    public static Dice ForShow { get; } = new();

    /// <inheritdoc cref="Dice.Seed"/>
    public static void Seed(int seed)
    {
        game.Seed(seed);
        ForShow.Seed(seed);
    }

    /// <inheritdoc cref="Dice.Value"/>
    public static float Value => game.Value;

    /// <inheritdoc cref="Dice.Range(int, int)"/>
    public static int Range(int from, int below) => game.Range(from, below);

    public static float Range(float from, float to) => game.Range(from, to);
}
