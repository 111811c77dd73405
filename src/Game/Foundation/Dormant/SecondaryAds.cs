namespace Strikora.Foundation;

public sealed class SecondaryAds : NoAds;
