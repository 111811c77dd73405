using Engine.Desktop;

namespace Engine.Drawing;

/// <summary>
/// Shows each picture for the same number of the screen's refreshes if the screen's refresh rate allows it. Without this, a
/// screen with 59.94 Hz would show some pictures twice and others never.
/// </summary>
sealed class VerticalSync
{
    /// <summary>
    /// Maximum difference between the wanted frame rate and one that fits the screen, as a fraction of the wanted rate.
    /// </summary>
    const double ToleratedRateDifference = .015;

    /// <summary>
    /// The game draws slightly more slowly than the screen refreshes, and so one picture in 500 is shown twice. If the game
    /// were faster, the driver would keep finished pictures waiting, and the player would see each press later.
    /// </summary>
    const double SpeedFraction = .998;

    // If more than this number of the last frames were late, the computer is too slow to wait for the screen: each late
    // picture would wait for another refresh, so that a frame of 18 ms would become one of 33 ms.
    const int MaxLateFrames = 8;
    const int ObservedFrames = 30;
    const double LateFrameFactor = 1.1;

    // After this number of frames in a row that have the wanted length, apart from this fraction of it, the computer is
    // fast enough again. A computer that is only just too slow never has so many.
    const int EvenFramesOfFastComputer = 300;
    const double EvenFrameTolerance = .01;

    int? swapInterval;
    int frameCount;
    int lateFrameCount;
    int evenFrameCount;
    bool isComputerTooSlow;

    /// <summary>
    /// Adapts the driver's setting to the screen and the computer, and returns the frames per second to draw now.
    /// </summary>
    /// <param name="isPossible">Whether the window may wait for the screen at all.</param>
    public double ChooseFrameRate(int wantedFrameRate, bool isPossible)
    {
        double refreshRate = isPossible ? Display.Current.RefreshRate : 0;
        int refreshes = (int)Math.Round(refreshRate / wantedFrameRate);
        double fittingRate = refreshes > 0 ? refreshRate / refreshes : 0;
        if (Math.Abs(fittingRate / wantedFrameRate - 1) > ToleratedRateDifference)
        {
            SetSwapInterval(Time.UsesVerticalSync && isPossible ? 1 : 0);
            return wantedFrameRate;
        }
        SetSwapInterval(isComputerTooSlow ? -refreshes : refreshes);
        return fittingRate * SpeedFraction;
    }

    /// <summary>Records how long a frame took, in seconds, and how long it should have taken.</summary>
    public void AddFrame(double seconds, double wantedSeconds)
    {
        lateFrameCount += seconds > wantedSeconds * LateFrameFactor ? 1 : 0;
        if (++frameCount == ObservedFrames)
        {
            isComputerTooSlow |= lateFrameCount > MaxLateFrames;
            frameCount = 0;
            lateFrameCount = 0;
        }
        evenFrameCount = Math.Abs(seconds / wantedSeconds - 1) < EvenFrameTolerance ? evenFrameCount + 1 : 0;
        isComputerTooSlow &= evenFrameCount < EvenFramesOfFastComputer;
    }

    void SetSwapInterval(int refreshes)
    {
        if (swapInterval == refreshes)
        {
            return;
        }
        swapInterval = refreshes;
        if (!Display.Current.SetSwapInterval(refreshes) && refreshes != 0)
        {
            Display.Current.SetSwapInterval(0);
        }
    }
}
