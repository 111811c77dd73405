namespace Strikora.Stage;

/// <summary>What one frame took. Times are milliseconds.</summary>
/// <param name="Passed">On the wall.</param>
/// <param name="OwnWork">Of the game's thread.</param>
/// <param name="DriverWork">Of the software driver's threads together.</param>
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
