/*
 * States that a provider of adverts can report through IAdProvider.CurrentAdState.
 */
namespace Strikora.Workshop;

public enum AdState
{
    None = 0,
    Loaded = 1,
    FailedToLoad = 2,
    Opened = 3,
    Started = 4,
    Closed = 5,
    LeftApp = 6,
    Rewarded = 7,
    OpenFailed = 8,
    Capped = 9,
}
