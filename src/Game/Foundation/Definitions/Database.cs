namespace Strikora.Foundation;

/// <summary>
/// The game's definition data. The first who asks for any of it makes all of it load; it then stays. A list whose file is
/// missing stays empty.
/// </summary>
public static class Database
{
    public static PlayerDatabase? Players => All.Players;
    public static TeamDatabase? Teams => All.Teams;
    public static PratciseDatabase? Pratcises => All.Pratcises;
    public static CareerDatabase? Career => All.Career;
    public static DailyChallengeDatabase? DailyChallenges => All.DailyChallenges;
    public static CopaDatabase? Copa => All.Copa;
    public static LoCDatabase? LoC => All.LoC;
    public static EuroDatabase? Euro => All.Euro;
    public static DefaultTeamGroups? EuroGroups => All.EuroGroups;
    public static DefaultTeamGroups? EuroDrawGroups => All.EuroDrawGroups;
    public static TrophyDatabase? Trophies => All.Trophies;
    public static LadderNameDatabase? LadderNames => All.LadderNames;
    public static DefaultTeamGroups? CopaGroups => All.CopaGroups;
    public static DefaultTeamGroups? LoCGroups => All.LoCGroups;
    public static StadiumDatabase? Stadiums => All.Stadiums;
    public static FaceDatabase? Faces => All.Faces;
    public static AchievementDatabase? Achievements => All.Achievements;
    public static ShopDatabase? Shop => All.Shop;
    public static DailyQuestsDatabase? DailyQuests => All.DailyQuests;

    /// <summary>Has no file: players name their nationality by id only.</summary>
    public static NationalityDatabase? Nationalities => null;

    static readonly Lazy<DatabaseContents> contents = new(() => new());
    static DatabaseContents All => contents.Value;

    /// <summary>Reads everything now, on the thread that asks, so that nobody waits for it later.</summary>
    internal static void Prepare() => Assets.PreparedBy(() => _ = All);
}
