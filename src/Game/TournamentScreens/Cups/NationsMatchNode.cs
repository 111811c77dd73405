using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>A match of the Copa or the Euro. The player's flag is always the left one.</summary>
public abstract class NationsMatchNode : CupMatchNode
{
    const float HeadHeight = 72;
    const float FlagSize = 112;

    readonly Label matchName;
    readonly Label matchResult;
    readonly Image homeTeam;
    readonly Image awayTeam;

    protected NationsMatchNode(Colour colour)
        : base(new(440, 250), colour)
    {
        matchName = this.AddLabel(Place.Top(18, 0, 400, HeadHeight), TextStyle.CardTitle, TextAlign.Centre);
        homeTeam = Add(new Image(BodyPlace(-136, FlagSize)));
        awayTeam = Add(new Image(BodyPlace(136, FlagSize)));
        matchResult = this.AddLabel(BodyPlace(0, 150), TextStyle.HugeNumber, TextAlign.Centre);
    }

    protected abstract Colour BgLocked { get; }

    protected static Place BodyPlace(float x, float width) => Place.Middle(x - 8, HeadHeight / 2, width, FlagSize);

    protected override void Show(CupMatchProgressNode match, TeamDefinition? myTeam)
    {
        matchName.Text = Title();
        matchName.Colour = State switch
        {
            NodeState.Open => Colours.Ink,
            NodeState.Done => Colour.White,
            _ => Colour.White.Fade(Colours.LockedShare),
        };
        homeTeam.Sprite = State == NodeState.Locked ? null : myTeam?.Badge;
        awayTeam.Sprite = State == NodeState.Locked ? null : match.Opponent()?.Badge;
        awayTeam.Alpha = State == NodeState.Done ? LoserAlpha : 1;
        matchResult.Shown = State == NodeState.Done;
        matchResult.Text = $"{match.MyScore}-{match.TheirScore}{(match.WasShootout ? MatchResultShootout : "")}";
    }

    protected override void DrawCard(Brush brush, Area card)
    {
        if (State == NodeState.Locked)
        {
            brush.Box(card, BgLocked.Towards(Colour.White, .08f * Light.Value), Radius, Lean);
            return;
        }
        bool isOpen = State == NodeState.Open;
        Lift.Shadow(brush, card, Radius, Lean, Down.Value);
        brush.Box(card, isOpen ? Colour.White : Colours.Royal.Towards(Colour.White, .08f * Light.Value), Radius, Lean);
        brush.Window = card with { Height = HeadHeight };
        brush.Box(card, isOpen ? Colour : Colours.Ink, Radius, Lean);
        brush.Window = null;
        if (isOpen)
        {
            // A white flag would vanish on the white card.
            brush.Shadow(homeTeam.Area.Move(0, 4), Colours.Night.Fade(.4f), 8, FlagSize / 2);
            brush.Shadow(awayTeam.Area.Move(0, 4), Colours.Night.Fade(.4f), 8, FlagSize / 2);
        }
    }
}
