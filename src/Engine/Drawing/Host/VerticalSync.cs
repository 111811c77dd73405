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
    /// The game draws slightly more slowly than the screen refreshes: one in this number of pictures is shown for a refresh
    /// longer. If the game were faster, the driver would keep finished pictures waiting, and the player would see each press
    /// later.
    /// </summary>
    const double PicturesPerExtraRefresh = 500;

    // A computer that needs 18 ms for a frame is too slow to wait for the screen: each late picture would wait for another
    // refresh, so that the frame would take 33 ms. It is recognised by late frames, which take longer than wanted by this
    // factor. Each outweighs several others.
    const double LateFrameFactor = 1.1;
    const int LateFrameWeight = 3;
    const int MaxLateFrameScore = 30;

    // The computer counts as fast again after many punctual frames, which take as long as wanted, apart from this fraction.
    // Each time, twice as many are needed, so that a computer that is only just too slow doesn't change all the time.
    const double PunctualFrameTolerance = .01;
    const int UnpunctualFrameWeight = 20;
    const int FirstPunctualFrameScore = 300;
    const int MaxPunctualFrameScore = 9600;

    int? swapInterval;
    bool isComputerTooSlow;
    int neededPunctualFrameScore = FirstPunctualFrameScore;

    /// <summary>How much the last frames speak against what <see cref="isComputerTooSlow"/> says.</summary>
    int score;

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
        return refreshRate / (refreshes + 1 / PicturesPerExtraRefresh);
    }

    /// <summary>Records how long a frame took, in seconds, and how long it should have taken.</summary>
    public void AddFrame(double seconds, double wantedSeconds)
    {
        double length = seconds / wantedSeconds;
        bool isPunctual = Math.Abs(length - 1) < PunctualFrameTolerance;
        int change =
            isComputerTooSlow ? (isPunctual ? 1 : -UnpunctualFrameWeight)
            : length > LateFrameFactor ? LateFrameWeight
            : -1;
        score = Math.Max(0, score + change);
        if (!isComputerTooSlow && score >= MaxLateFrameScore)
        {
            isComputerTooSlow = true;
            score = 0;
        }
        else if (isComputerTooSlow && score >= neededPunctualFrameScore)
        {
            isComputerTooSlow = false;
            score = 0;
            neededPunctualFrameScore = Math.Min(2 * neededPunctualFrameScore, MaxPunctualFrameScore);
        }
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
