namespace Strikora.Stage;

/// <summary>Memory that the process used on one day of a playthrough, in megabytes.</summary>
/// <param name="MaxMegabytes">Largest amount on that day.</param>
/// <param name="MegabytesAtEnd">Amount at the end of the day.</param>
/// <param name="ManagedMegabytes">The part of it that belongs to .NET's garbage-collected heap.</param>
/// <param name="GraphicsResources">Number of textures, meshes and shaders on the graphics card at the end of the day.</param>
sealed record MemoryOfDay(int Day, int MaxMegabytes, int MegabytesAtEnd, int ManagedMegabytes, int GraphicsResources);
