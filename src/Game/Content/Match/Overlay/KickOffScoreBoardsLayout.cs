using Engine.Interface;
using Strikora.Foundation.Look;
using static Strikora.Content.MatchOverlayConstants;

namespace Strikora.Content;

/// <summary>The two large score boards before a kick-off.</summary>
static class KickOffScoreBoardsLayout
{
    /// <summary>
    /// Distance from the upper edge of the screen: below the score in the corner, and above the head of the player who
    /// kicks off.
    /// </summary>
    const float Top = 130;
    const float Height = 190;

    public static FieldCanvas Build()
    {
        var owner = new SceneObject("Boards");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.ScoreBoards);
        var home = AddBoard(canvas, Home);
        var away = AddBoard(canvas, Away);
        return owner.Add(
            new FieldCanvas
            {
                mainCanvas = canvas,
                homeTeamLogo = AddLogo(home, Home),
                homeTeamScore = AddScore(home, Home),
                awayTeamLogo = AddLogo(away, Away),
                awayTeamScore = AddScore(away, Away),
            }
        );
    }

    static Shape AddBoard(Canvas canvas, int side) =>
        canvas.Add(
            new Shape(
                Place.Top(side * 250, Top, 440, Height),
                Fill.DownwardGradient(Colours.PanelTop, Colours.PanelBottom),
                radius: 16,
                Brush.DefaultSlant
            )
        );

    static Image AddLogo(Shape board, int side) =>
        board.Add(new Image(Place.Centre(side * 100, 0, 140, 140)) { Kind = ImageKind.Fitted });

    static Label AddScore(Shape board, int side)
    {
        var score = board.AddLabel(
            Place.Centre(side * -90, 0, 160, Height),
            TextStyle.HugeNumber.WithSize(150),
            TextAlign.Centre
        );
        score.Text = "0";
        return score;
    }
}
