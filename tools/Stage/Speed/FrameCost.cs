namespace Strikora.Stage;

/// <summary>What one frame took.</summary>
/// <param name="TotalMilliseconds">Time from the beginning to the end of the frame.</param>
/// <param name="GameThreadMilliseconds">Time in which the game's thread worked.</param>
/// <param name="DriverMilliseconds">Working time of all threads of the software graphics driver.</param>
/// <param name="AllocatedBytes">Bytes that the game's thread allocated.</param>
readonly record struct FrameCost(
    bool IsDrawn,
    double TotalMilliseconds,
    double GameThreadMilliseconds,
    double DriverMilliseconds,
    long AllocatedBytes,
    int DrawCalls,
    int Triangles
);
