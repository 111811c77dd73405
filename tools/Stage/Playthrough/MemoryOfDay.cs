namespace Strikora.Stage;

/// <summary>Memory that the process used on one day of a playthrough, in megabytes.</summary>
/// <param name="MegabytesAtEnd">Memory in use at the end of the day.</param>
/// <param name="ManagedMegabytes">Size of .NET's garbage-collected heap at the end of the day.</param>
/// <param name="GraphicsResources">Number of textures, meshes and shaders on the graphics card at the end of the day.</param>
sealed record MemoryOfDay(int Day, int MaxMegabytes, int MegabytesAtEnd, int ManagedMegabytes, int GraphicsResources);
