namespace Strikora.Foundation;

/// <summary>The footballer or trophy in the picture on a card of the menu.</summary>
enum CardPicture
{
    Shot,
    Run,
    Joy,
    Copa,
    Champions,
    Euro,
    Season,
    Tournament,
}
