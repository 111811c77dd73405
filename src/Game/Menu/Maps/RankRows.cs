using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The rows on a map's panel that tell how a level is scored and what each of its three ranks requires.</summary>
public sealed class RankRows : Element
{
    public const float Height = HeaderHeight + Core.MaxStars * RowDistance;

    const float HeaderHeight = 60;
    const float RowDistance = 76;
    const float RowHeight = 68;

    readonly Image challengeTypeIcon;
    readonly Label gameMode;
    readonly CareerModeInfoRank[] ranks;

    public RankRows(Place place, Colour colour)
        : base(place)
    {
        challengeTypeIcon = Add(new Image(Place.TopLeft(0, 6, 40, 40), null, colour));
        gameMode = this.AddLabel(Place.TopRow(0, 54, 0, 52), TextStyle.Row.InCapitals, colour: Colours.SecondaryText);
        ranks = [.. Enumerable.Range(0, Core.MaxStars).Select(AddRow)];
    }

    /// <param name="pointsFactor">
    /// Number by which a rank's points are multiplied in the league table of the daily challenges; 0 hides these points.
    /// </param>
    public void Show(BaseChallengeDefinition level, int pointsFactor = 0)
    {
        challengeTypeIcon.Sprite = level.Type == LevelChallengeType.Time ? "clock" : "target";
        gameMode.Text = Loc.GetLabelled(
            "challenge_type_label",
            $"<color=#FFFFFFFF>{Loc.Get(ChallengeTypeTextKey(level))}</color>"
        );
        for (int rank = 0; rank < Math.Min(Core.MaxStars, level.NumRanks); rank++)
        {
            ranks[rank].Label.Text = RequirementText(level, rank);
            ranks[rank].Reward.Text = $"{pointsFactor * BaseChallengeDefinition.GetRankScore(level, rank)}";
            ranks[rank].Reward.Shown = pointsFactor > 0;
            ranks[rank].Icon.Shown = pointsFactor > 0;
        }
    }

    /// <summary>The requirement of a rank as text, with its threshold in bold.</summary>
    public static string RequirementText(BaseChallengeDefinition level, int rank)
    {
        string threshold = Utils.WhiteBold(level.Ranks[rank].Threshold);
        return UnitTextKey(level) switch
        {
            "challenge_type_time" => Loc.FormatWithPlurals(Loc.Get("challenge_time_desc"), threshold),
            "challenge_type_score" => Loc.FormatWithPlurals(Loc.Get("challenge_score_desc"), threshold),
            var counted => Loc.GetLabelled(counted, threshold),
        };
    }

    /// <summary>Text for what a level's ranks count, such as "Time" or "Goals".</summary>
    public static string UnitText(BaseChallengeDefinition level) => Loc.Get(UnitTextKey(level));

    static string UnitTextKey(BaseChallengeDefinition level) =>
        level.HasType(LevelChallengeTypeFlag.Goals) ? level.SuccessesTextKey : ChallengeTypeTextKey(level);

    static string ChallengeTypeTextKey(BaseChallengeDefinition level) =>
        level.Type switch
        {
            _ when level.HasType(LevelChallengeTypeFlag.Goals) => "challenge_type_attempts",
            LevelChallengeType.Time => "challenge_type_time",
            LevelChallengeType.Score => "challenge_type_score",
            _ => "challenge_type_attempts",
        };

    CareerModeInfoRank AddRow(int rank)
    {
        var row = Add(
            new Shape(Place.TopRow(HeaderHeight + rank * RowDistance, 0, 0, RowHeight), Colours.RowBackground(0), 6)
        );
        row.Add(new Stars(Place.Left(18, 0, 132, 42), wonCount: rank + 1, size: 42, gap: 2));
        return new CareerModeInfoRank(
            Reward: row.AddLabel(Place.Right(76, 0, 90, RowHeight), TextStyle.RowNumber, TextAlign.Right),
            Label: row.AddLabel(Place.Fill(left: 166, right: 166), TextStyle.SmallRow),
            Icon: row.Add(new Image(Place.Right(20, 0, 42, 42), "medal", Colours.Reward))
        );
    }
}
