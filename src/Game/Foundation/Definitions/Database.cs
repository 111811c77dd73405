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

    static readonly Lazy<Contents> contents = new(() => new());
    static Contents All => contents.Value;

    sealed class Contents
    {
        public readonly PlayerDatabase? Players = Definitions.Load<PlayerDatabase>("players_v2");
        public readonly TeamDatabase? Teams = Definitions.Load<TeamDatabase>("teams_v3");
        public readonly PratciseDatabase? Pratcises = Definitions.Load<PratciseDatabase>("careerPratcises");
        public readonly CareerDatabase? Career = Definitions.Load<CareerDatabase>("career");
        public readonly DailyChallengeDatabase? DailyChallenges = Definitions.Load<DailyChallengeDatabase>("dailyChallenges");
        public readonly CopaDatabase? Copa = Definitions.Load<CopaDatabase>("copaLevels2020");
        public readonly LoCDatabase? LoC = Definitions.Load<LoCDatabase>("LocLevels");
        public readonly EuroDatabase? Euro = Definitions.Load<EuroDatabase>("euroLevels");
        public readonly DefaultTeamGroups? EuroGroups = Definitions.Load<DefaultTeamGroups>("euroTeams2020");
        public readonly DefaultTeamGroups? EuroDrawGroups = Definitions.Load<DefaultTeamGroups>("euroDrawTeams2020");
        public readonly TrophyDatabase? Trophies = Definitions.Load<TrophyDatabase>("trophies");
        public readonly LadderNameDatabase? LadderNames = Definitions.Load<LadderNameDatabase>("ladderNames");
        public readonly DefaultTeamGroups? CopaGroups = Definitions.Load<DefaultTeamGroups>("copaTeams2020");
        public readonly DefaultTeamGroups? LoCGroups = Definitions.Load<DefaultTeamGroups>("locTeams2020");
        public readonly StadiumDatabase? Stadiums = Definitions.Load<StadiumDatabase>("stadiums");
        public readonly FaceDatabase? Faces = Definitions.Load<FaceDatabase>("faces");
        public readonly AchievementDatabase? Achievements = Definitions.Load<AchievementDatabase>("achievements");
        public readonly ShopDatabase? Shop = Definitions.Load<ShopDatabase>("shopDatabase");
        public readonly DailyQuestsDatabase? DailyQuests = Definitions.Load<DailyQuestsDatabase>("dailyQuestsDatabase");
    }
}
