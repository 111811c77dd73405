namespace Strikora.Stage;

/// <summary>What one frame took. Times are in milliseconds.</summary>
/// <param name="Passed">Time from the beginning to the end of the frame.</param>
/// <param name="OwnWork">Time in which the game's thread worked.</param>
/// <param name="DriverWork">Time in which the software driver's threads worked, added up.</param>
/// <param name="Bytes">Allocated by the game's thread.</param>
readonly record struct FrameCost(
    bool Drawn,
    double Passed,
    double OwnWork,
    double DriverWork,
    long Bytes,
    int Draws,
    int Triangles
);
