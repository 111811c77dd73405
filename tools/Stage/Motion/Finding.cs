namespace Strikora.Stage;

/// <summary>A movement that looks wrong.</summary>
/// <param name="Kind">Kind of the finding, such as ball-jumps, by which findings are counted and filtered.</param>
/// <param name="FirstFrame">First frame of the finding, counted from the beginning of the screen, level or match.</param>
/// <param name="Position">Position on the pitch; null for something on the screen.</param>
/// <param name="Size">How bad the finding is, compared with others of its kind.</param>
/// <param name="Text">Describes what happened, and to which player or element.</param>
/// <param name="ElementPath">
/// Path to the element of the interface, if the finding is about one. Many screens share the same elements.
/// </param>
sealed record Finding(
    string Kind,
    long FirstFrame,
    long LastFrame,
    Vector3? Position,
    float Size,
    string Text,
    string? ElementPath = null
);
