namespace Strikora.TournamentScreens;

/// <summary>The Copa's trophy, with its name below.</summary>
sealed class CopaTrophyNode() : CupTrophyNode(CardPicture.Copa, NodeHighlightStyle.Copa)
{
    public override void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock)
    {
        base.Setup(item, myTeam, forceLock);
        Text = Loc.Get("gamemode_copa");
    }
}
