using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The last node of a cup: a dark shape amid sparkles until the trophy is claimed, then the trophy itself.</summary>
abstract class CupTrophyNode : CupBaseNode
{
    const float ClaimedHeight = 200;

    /// <summary>The dark shape stays inside the diamond.</summary>
    const float ShapeHeight = 124;

    readonly string photograph;

    protected CupTrophyNode(CardFigure trophy, MarkStyle style)
        : base(Colours.Copa, style)
    {
        photograph = Photographs.NameOf(trophy, locked: false);
        Shape = NodeShape.Diamond;
        Add(new Twinkles(Place.Middle(0, -50, 220, 200)));
        MarkPlace = Place.Middle(80, -80, 52, 52);
    }

    /// <summary>Lies on the map below the node, and shows once the trophy is claimed. Not every cup has one.</summary>
    public Rays? Glow { get; init; }

    protected override float Diameter => 250;

    public override void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock)
    {
        State = item.StateOnMap(forceLock);
        HasMark = State == NodeState.Open;
        Glow?.Shown = State == NodeState.Done;
    }

    protected override void DrawFace(Brush brush, Vector2 middle)
    {
        if (Photographs.Ready(photograph, brush) is { } picture)
        {
            bool isClaimed = State == NodeState.Done;
            float height = isClaimed ? ClaimedHeight : ShapeHeight;
            var area = Area.Around(middle, height * picture.Width / picture.Height, height);
            brush.Picture(picture, area, isClaimed ? Colour.White : Colours.Night);
        }
    }
}
