namespace Strikora.Menu;

/// <summary>
/// The texts that tell the player how a competition ended. `Position` is empty if `ResultText` is already a whole
/// sentence.
/// </summary>
public sealed record CompetitionResult(string Title, string MainText, string ResultText, string Position = "")
{
    const int SeasonStartYear = 2020;

    public bool IsWon { get; init; }

    /// <summary>The cup whose picture appears with the texts; null for a picture of people.</summary>
    internal CardPicture? Cup { get; init; }

    /// <summary>Whether `Position` holds a number and not the name of a round.</summary>
    public bool HasNumericPosition => Position is [>= '0' and <= '9', ..];

    internal static CompetitionResult Won(string titleKey, string resultKey, CardPicture? cup = null) =>
        new(Loc.Get(titleKey), Loc.Get("endgame_congrats"), Loc.Get(resultKey)) { IsWon = true, Cup = cup };

    internal static CompetitionResult Qualified(CardPicture cup) =>
        Won("copa_qualify_complete", "copa_qualify_won", cup);

    public static CompetitionResult OfSeason(int position) =>
        position == 1
            ? Won("season_complete", "season_won", CardPicture.Season)
            : Lost("season_complete", Ordinal(position));

    public static CompetitionResult OfTournament(TournamentProgress tournament, int teamId)
    {
        if (tournament.IsWonBy(teamId))
        {
            return Won("tournament_complete", "tournament_won", CardPicture.Tournament);
        }
        int stage = Math.Max(0, tournament.GetStage(teamId, cannotBePlayed: false));
        return Lost("tournament_complete", stage == StageNames.FinalStage ? Ordinal(2) : StageNames.Of(stage));
    }

    public static CompetitionResult CopaUpdated() =>
        new(Loc.Get("gamemode_copa"), Loc.Get("gamemode_copa_update"), Loc.Get("gamemode_progress_reset"))
        {
            Cup = CardPicture.Copa,
        };

    public static CompetitionResult LoCUpdated()
    {
        static string WithYears(string key) => Loc.GetFormatted(key, SeasonStartYear, SeasonStartYear + 1);

        string notice = $"{WithYears("gamemode_loc_update")}\n{Loc.Get("gamemode_progress_reset")}";
        return new(Loc.Get("gamemode_loc"), WithYears("gamemode_loc_num"), notice) { Cup = CardPicture.Champions };
    }

    static CompetitionResult Lost(string titleKey, string position) =>
        new(Loc.Get(titleKey), Loc.Get("endgame_nexttime"), Loc.Get("season_finish_prefix"), position);

    /// <summary>The position with the ending that some languages add, as in "6. Platz".</summary>
    static string Ordinal(int position) => $"{position}{Loc.Get("season_finish_affix", "")}";
}
