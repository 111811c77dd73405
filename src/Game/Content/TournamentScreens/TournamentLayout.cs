using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>The tournament: two rounds of the bracket between two arrows, and the buttons below.</summary>
static class TournamentLayout
{
    const float BracketTopMargin = 186;
    const float BracketBottomMargin = 148;
    const int BracketPageCount = 3;

    // Colours of the backdrop at the upper and the lower edge of the bracket, into which the bracket fades.
    static readonly Colour colourAboveBracket = new(22, 120, 117);
    static readonly Colour colourBelowBracket = new(11, 76, 84);

    public static readonly Template Template = new("Tournament", Build);

    static void Build(SceneObject owner)
    {
        var canvas = new ScreenCanvas(owner);
        canvas.Add(new Backdrop(Backdrop.Tournament, Colours.Tournament, glowOpacity: .2f, hasPitchLines: false));
        var overview = canvas.Add(new Element(Place.Fill()));
        var swipeArea = overview.Add(new Element(Place.Fill(top: BracketTopMargin, bottom: BracketBottomMargin)));
        var rays = swipeArea.Add(new Rays(default));
        var scroll = swipeArea.Add(
            new ScrollWithGradients(Place.Fill(), new(0, 1), colourAboveBracket, colourBelowBracket)
        );
        var bracket = scroll.Content.Add(new Bracket(scroll, rays));

        var hint = scroll.Content.Add(new Element(Place.Fill()));
        var bubble = PratciseBubbleLayout.Build(owner, canvas, hint);
        bubble.verticalPadding = 30;
        bubble.horizontalPadding = 40;

        var play = overview.AddPlayButton(Place.BottomRight(70, 28, 520, 100), Colours.Tournament);
        var dots = overview.Add(new StackLayout(Place.Bottom(0, 66, 300, 20), gap: 14, align: .5f));

        owner.Add(
            new PlayoffTree
            {
                Type = GameModeType.Tournament,
                mainCanvas = canvas,
                overview = overview,
                hub = TeamHubLayout.Build(owner, Colours.Tournament, HelpWindowContext.UserProfileTournament),
                bracket = bracket,
                matchParentScroll = scroll,
                swipeArea = swipeArea,
                bubbleContainer = hint,
                lavyStlpec = AddRoundTitle(overview, side: -1),
                pravyStlpec = AddRoundTitle(overview, side: 1),
                leftButton = AddPageArrow(overview, side: -1, "back", tree => tree.LeftClicked(audio: true)),
                rightButton = AddPageArrow(overview, side: 1, "next", tree => tree.RightClicked(audio: true)),
                pageDots = [.. Enumerable.Range(0, BracketPageCount).Select(_ => dots.Add(NewPageDot()))],
                playButton = play,
                startNewButton = overview.AddStartOverButton(Place.BottomLeft(70, 40, 340, Spacing.SmallButtonHeight)),
                bubble = bubble,
                entryAnimation = () => swipeArea.SlideIn(80, 0),
            }
        );
    }

    static Shape NewPageDot() => new(Place.TopLeft(0, 0, 48, 18), Colour.White, radius: 5, Brush.DefaultSlant);

    static Label AddRoundTitle(Element parent, int side) =>
        parent.AddLabel(Place.Top(side * Bracket.ColumnSpacing / 2, 118, TournamentMatch.Width, 64), TextStyle.Title);

    static Button AddPageArrow(Element parent, int side, string icon, Action<PlayoffTree> press) =>
        parent.AddIconButton(
            Place.Centre(side * (Bracket.Width / 2 + 92), 20, 96, 170),
            icon,
            iconSize: 52,
            parent.MakeWindowAction(press),
            Colour.White
        );
}
