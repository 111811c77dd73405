namespace Strikora.Stage;

/// <summary>A movement that looks wrong.</summary>
/// <param name="Kind">Kind of the finding, such as ball-jumps. Findings are counted and chosen by it.</param>
/// <param name="From">First frame of the finding, counted from the beginning of the screen, level or match.</param>
/// <param name="To">Last frame of the finding.</param>
/// <param name="Place">Position on the pitch; null for something on the screen.</param>
/// <param name="Size">How bad the finding is, compared with others of its kind.</param>
/// <param name="Text">Describes what happened, and to which player or element.</param>
/// <param name="Element">
/// Path to the element of the interface, if the finding is about one. Many screens share the same elements.
/// </param>
sealed record Find(string Kind, long From, long To, Vector3? Place, float Size, string Text, string? Element = null);
