namespace Strikora.Stage;

/// <summary>What the process held on one day of a playthrough, in megabytes.</summary>
/// <param name="Most">The most that was seen on that day.</param>
/// <param name="AtEnd">When the day's playing was over.</param>
/// <param name="Managed">The collector's share of that.</param>
/// <param name="OnCard">How many textures, meshes and shaders were on the graphics card then.</param>
sealed record MemoryOfDay(int Day, int Most, int AtEnd, int Managed, int OnCard);
