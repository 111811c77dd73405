using System.Runtime.CompilerServices;

namespace Strikora.Foundation;

/// <summary>
/// The game's definition data. All of it is loaded on first use and then kept. The files ship with
/// the game, so asking for one that is missing is an error.
/// </summary>
public static class Database
{
    public static PlayerDatabase Players => All.Players ?? throw Missing();
    public static TeamDatabase Teams => All.Teams ?? throw Missing();
    public static PratciseDatabase Pratcises => All.Pratcises ?? throw Missing();
    public static CareerDatabase Career => All.Career ?? throw Missing();
    public static DailyChallengeDatabase DailyChallenges => All.DailyChallenges ?? throw Missing();
    public static CopaDatabase Copa => All.Copa ?? throw Missing();
    public static LoCDatabase LoC => All.LoC ?? throw Missing();
    public static EuroDatabase Euro => All.Euro ?? throw Missing();
    public static DefaultTeamGroups EuroGroups => All.EuroGroups ?? throw Missing();
    public static DefaultTeamGroups EuroDrawGroups => All.EuroDrawGroups ?? throw Missing();
    public static TrophyDatabase Trophies => All.Trophies ?? throw Missing();
    public static LadderNameDatabase LadderNames => All.LadderNames ?? throw Missing();
    public static DefaultTeamGroups CopaGroups => All.CopaGroups ?? throw Missing();
    public static DefaultTeamGroups LoCGroups => All.LoCGroups ?? throw Missing();
    public static StadiumDatabase Stadiums => All.Stadiums ?? throw Missing();
    public static FaceDatabase Faces => All.Faces ?? throw Missing();
    public static ShopDatabase Shop => All.Shop ?? throw Missing();

    // The game also works without these two files. It then has no achievements or no quests.
    public static AchievementDatabase? Achievements => All.Achievements;
    public static DailyQuestsDatabase? DailyQuests => All.DailyQuests;

    static readonly Lazy<DatabaseContents> contents = new(() => new());
    static DatabaseContents All => contents.Value;

    static FileNotFoundException Missing([CallerMemberName] string database = "") =>
        new($"The file of Database.{database} is missing from {Definitions.Folder}.");

    /// <summary>Registers all definition data to be loaded in the background, before it is first used.</summary>
    internal static void Prepare() => Assets.PreparedBy(() => _ = All);
}
