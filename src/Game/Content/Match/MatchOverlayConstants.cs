namespace Strikora.Content;

/// <summary>Constants for all layouts that are shown over the pitch.</summary>
static class MatchOverlayConstants
{
    /// <summary>Factor by which the clock and the power meter are enlarged.</summary>
    public const float ClockAndMeterScale = 1.5f;

    // Sign of an element's x position: the home team is left of the centre, the away team right of it.
    public const int Home = -1;
    public const int Away = 1;
}
