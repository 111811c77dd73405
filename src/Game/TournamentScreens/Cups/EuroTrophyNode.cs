namespace Strikora.TournamentScreens;

/// <summary>The Euro's trophy. It has no name, and only its mark says that it waits.</summary>
sealed class EuroTrophyNode() : CupTrophyNode(CardFigure.Euro, MarkStyle.Euro)
{
    protected override bool HasWave => false;
}
