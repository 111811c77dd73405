namespace Strikora.TournamentScreens;

/// <summary>
/// The Euro's trophy on the map, without a name. Only an exclamation mark shows that the trophy can be claimed.
/// </summary>
sealed class EuroTrophyNode() : CupTrophyNode(CardPicture.Euro, NodeHighlightStyle.Euro)
{
    protected override bool SendsRings => false;
}
