/*
 * A second type of advert provider that declines, with its whole behaviour taken from NoAds.
 */
namespace Strikora.Workshop;

public sealed class SecondaryAds : NoAds;
