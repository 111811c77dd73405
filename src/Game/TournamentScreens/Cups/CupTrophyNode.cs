using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The last node of a cup: a dark shape until the trophy is claimed, then the trophy in its rays.</summary>
sealed class CupTrophyNode : MapNode, ICupNode
{
    const float ClaimedHeight = 200;

    /// <summary>The dark shape stays inside the diamond.</summary>
    const float ShapeHeight = 124;

    readonly string photograph;
    readonly Rays glow;

    /// <param name="glow">Lies on the map below the node.</param>
    public CupTrophyNode(CardFigure trophy, Rays glow)
        : base(default, Colours.Copa)
    {
        photograph = Photographs.NameOf(trophy, locked: false);
        this.glow = glow;
        Shape = NodeShape.Diamond;
        MarkPlace = Place.Middle(80, -80, 52, 52);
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
            bool isClaimed = State == NodeState.Done;
            float height = isClaimed ? ClaimedHeight : ShapeHeight;
            var area = Area.Around(middle, height * picture.Width / picture.Height, height);
            brush.Picture(picture, area, isClaimed ? Colour.White : Colours.Night);
        }
    }
}
