using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>A row with one of the player's fixtures. The next fixture is highlighted.</summary>
public sealed class SeasonScheduleRow(Place place) : Element(place)
{
    Colour bg;

    public required Image homeLogo;
    public required Image awayLogo;
    public required Label homeClubName;
    public required Label awayClubName;
    public required Label score;

    /// <param name="num">The row's number, from 1.</param>
    /// <param name="focus">Whether the row shows the next fixture.</param>
    public void Setup(int num, SeasonScheduleGame game, int myTeamId, bool focus)
    {
        float alpha = focus ? 1 : Colours.SecondaryOpacity;
        bg = Colour.White.ScaleAlpha(
            focus ? .25f
            : num % 2 == 1 ? .1f
            : 0
        );
        score.Text = game.WasPlayed ? $"{game.HomeScore} - {game.AwayScore}" : "–";
        score.Alpha = alpha;
        ShowClub(homeLogo, homeClubName, game.HomeTeamId);
        ShowClub(awayLogo, awayClubName, game.AwayTeamId);

        void ShowClub(Image logo, Label name, int id)
        {
            var club = Database.Teams.GetTeamById(id);
            logo.Sprite = club?.Badge;
            logo.Alpha = alpha;
            name.Text = club?.ShortName ?? "";
            name.Colour = (id == myTeamId ? Colours.Season : Colour.White).ScaleAlpha(alpha);
        }
    }

    protected override void Draw(Brush brush) => brush.Box(new(0, 0, Size.X, Size.Y), bg);
}
