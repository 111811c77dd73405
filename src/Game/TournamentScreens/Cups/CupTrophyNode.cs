using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The last node of a cup: a dark shape until the trophy is claimed, then the trophy in its rays.</summary>
sealed class CupTrophyNode : MapNode, ICupNode
{
    const float CupHeight = 200;

    readonly string photograph;
    readonly Rays glow;

    /// <param name="glow">Lies on the map below the node.</param>
    public CupTrophyNode(CardFigure trophy, Rays glow)
        : base(default, Colours.Copa)
    {
        photograph = Photographs.NameOf(trophy, locked: false);
        this.glow = glow;
        Shape = NodeShape.Diamond;
    }

    public required string TitleKey { get; init; }

    protected override float Diameter => 250;

    public void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock)
    {
        State = item.StateOnMap(forceLock);
        Text = Loc.Get(TitleKey);
        HasMark = State == NodeState.Open;
        glow.Shown = State == NodeState.Done;
    }

    protected override void DrawFace(Brush brush, Vector2 middle)
    {
        if (Photographs.Ready(photograph) is { } picture)
        {
            var area = Area.Around(middle, CupHeight * picture.Width / picture.Height, CupHeight);
            brush.Picture(picture, area, State == NodeState.Done ? Colour.White : Colours.Night);
        }
    }
}
