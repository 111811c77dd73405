namespace Engine;

/// <summary>
/// The letters printed on the player's keys. The game identifies keys by their position, so "WASD" reads "ZQSD" on a
/// French keyboard.
/// </summary>
public static class KeyLabels
{
    /// <summary>
    /// Replaces capitals such as "J / K" by the letters printed on the player's keys. Names such as "Enter" stay as
    /// they are.
    /// </summary>
    public static string ForPlayersKeyboard(string keys) =>
        keys.Any(char.IsLower) ? keys : string.Concat(keys.Select(PrintedLetter));

    static char PrintedLetter(char key) => char.IsAsciiLetterUpper(key) ? Input.Source.PrintedLetter(key) : key;
}
