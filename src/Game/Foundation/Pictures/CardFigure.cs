namespace Strikora.Foundation;

/// <summary>Who or what stands on a card.</summary>
enum CardFigure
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
