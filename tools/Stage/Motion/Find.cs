namespace Strikora.Stage;

/// <summary>Something that doesn't move as it should.</summary>
/// <param name="Kind">The fault's name, by which finds are counted and chosen.</param>
/// <param name="From">Its first frame, counted from the beginning of what is played.</param>
/// <param name="To">Its last frame.</param>
/// <param name="Place">Where on the pitch; none for what is on the screen.</param>
/// <param name="Size">How bad it is, to compare it with others of its kind.</param>
/// <param name="Text">Who did what.</param>
/// <param name="Element">The way to an element of the interface, if it is one. Many screens share it.</param>
sealed record Find(string Kind, long From, long To, Vector3? Place, float Size, string Text, string? Element = null);
