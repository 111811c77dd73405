namespace Strikora.Stage;

/// <summary>Memory that the process used on one day of a playthrough, in megabytes.</summary>
/// <param name="Most">Largest amount on that day.</param>
/// <param name="AtEnd">Amount at the end of the day.</param>
/// <param name="Managed">The part of it that belongs to .NET's garbage-collected heap.</param>
/// <param name="OnCard">Number of textures, meshes and shaders on the graphics card at the end of the day.</param>
sealed record MemoryOfDay(int Day, int Most, int AtEnd, int Managed, int OnCard);
