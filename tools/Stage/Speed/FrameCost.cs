namespace Strikora.Stage;

/// <summary>What one frame took. Times are in milliseconds.</summary>
/// <param name="TotalMilliseconds">Time from the beginning to the end of the frame.</param>
/// <param name="GameThreadMilliseconds">Time in which the game's thread worked.</param>
/// <param name="DriverMilliseconds">Time in which the software driver's threads worked, added up.</param>
/// <param name="AllocatedBytes">Allocated by the game's thread.</param>
readonly record struct FrameCost(
    bool IsDrawn,
    double TotalMilliseconds,
    double GameThreadMilliseconds,
    double DriverMilliseconds,
    long AllocatedBytes,
    int DrawCalls,
    int Triangles
);
