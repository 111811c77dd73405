using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The panel behind the two legs of a tie: both clubs and, once the tie is decided, the aggregate score.</summary>
public sealed class LoCMatchInfo : Panel
{
    public static readonly Colour FaintScoreColour = Colours.Career.ScaleAlpha(.5f);

    /// <summary>Format of the aggregate score. The player's goals are opaque, the rest is faint.</summary>
    const string MatchResultFormatHome = "<color=#83FFF4FF>{0}</color>-{1}";

    const float LogoSize = 132;
    const float LogoTop = 132;
    const float LogoOffsetWithoutScore = 120;
    const float LogoOffsetWithScore = 150;

    /// <summary>Distance by which both logos move outwards for each team that has scored ten or more goals.</summary>
    const float LogoOffsetPerExtraDigit = 15;
    const float FaintLogoOpacity = .4f;

    readonly Label title;
    readonly Image homeTeamImg;
    readonly Image awayTeamImg;
    readonly Label finalScoreText;

    public LoCMatchInfo(Place place, Colour colour)
        : base(place)
    {
        title = this.AddLabel(Place.TopRow(40, 32, 32, 64), TextStyle.Title.WithSize(52), TextAlign.Centre, colour);
        homeTeamImg = Add(new Image(default));
        awayTeamImg = Add(new Image(default));
        finalScoreText = this.AddLabel(default, TextStyle.HugeNumber.WithSize(92), TextAlign.Centre, FaintScoreColour);
    }

    public bool HasTeams { get; private set; }

    /// <summary>The first leg of the tie; null for the final, which is a single match.</summary>
    public CupMatchProgressNode? FirstLeg { get; set; }

    public void SetTeams(string round, TeamDefinition? mine, TeamDefinition? opponent)
    {
        HasTeams = opponent != null;
        title.Text = round;
        homeTeamImg.Sprite = mine?.Badge ?? "defend";
        awayTeamImg.Sprite = opponent?.Badge ?? "defend";
        homeTeamImg.Alpha = HasTeams ? 1 : FaintLogoOpacity;
        awayTeamImg.Alpha = HasTeams ? 1 : FaintLogoOpacity;
    }

    /// <summary>Shows the aggregate score of the tie. The parameters are the goals of its last leg.</summary>
    public void SetFinalScore(int myScore, int theirScore, bool roundComplete)
    {
        int mine = myScore + (FirstLeg?.MyScore ?? 0);
        int theirs = theirScore + (FirstLeg?.TheirScore ?? 0);
        float extraRoom = (mine >= 10 ? LogoOffsetPerExtraDigit : 0) + (theirs >= 10 ? LogoOffsetPerExtraDigit : 0);
        float logoPosX = roundComplete ? LogoOffsetWithScore + extraRoom : LogoOffsetWithoutScore;
        finalScoreText.Place = Place.Top(0, LogoTop, 2 * (LogoOffsetWithScore + extraRoom) - LogoSize, LogoSize);
        finalScoreText.Shown = roundComplete;
        finalScoreText.Text = string.Format(CultureInfo.InvariantCulture, MatchResultFormatHome, mine, theirs);
        homeTeamImg.Place = Place.Top(-logoPosX, LogoTop, LogoSize, LogoSize);
        awayTeamImg.Place = Place.Top(logoPosX, LogoTop, LogoSize, LogoSize);
        awayTeamImg.Alpha = HasTeams && !roundComplete ? 1 : FaintLogoOpacity;
    }
}
