using System.Runtime.CompilerServices;

namespace Strikora.Foundation;

/// <summary>
/// The game's definition data. All of it is loaded on first use and then kept. The files ship with
/// the game, so asking for one that is missing is an error.
/// </summary>
public static class Database
{
    public static PlayerDatabase Players => Contents.Players ?? throw MissingFile();
    public static TeamDatabase Teams => Contents.Teams ?? throw MissingFile();
    public static PratciseDatabase Pratcises => Contents.Pratcises ?? throw MissingFile();
    public static CareerDatabase Career => Contents.Career ?? throw MissingFile();
    public static DailyChallengeDatabase DailyChallenges => Contents.DailyChallenges ?? throw MissingFile();
    public static CopaDatabase Copa => Contents.Copa ?? throw MissingFile();
    public static LoCDatabase LoC => Contents.LoC ?? throw MissingFile();
    public static EuroDatabase Euro => Contents.Euro ?? throw MissingFile();
    public static DefaultTeamGroups EuroGroups => Contents.EuroGroups ?? throw MissingFile();
    public static DefaultTeamGroups EuroDrawGroups => Contents.EuroDrawGroups ?? throw MissingFile();
    public static TrophyDatabase Trophies => Contents.Trophies ?? throw MissingFile();
    public static LadderNameDatabase LadderNames => Contents.LadderNames ?? throw MissingFile();
    public static DefaultTeamGroups CopaGroups => Contents.CopaGroups ?? throw MissingFile();
    public static DefaultTeamGroups LoCGroups => Contents.LoCGroups ?? throw MissingFile();
    public static StadiumDatabase Stadiums => Contents.Stadiums ?? throw MissingFile();
    public static FaceDatabase Faces => Contents.Faces ?? throw MissingFile();
    public static ShopDatabase Shop => Contents.Shop ?? throw MissingFile();

    // The game also works without these two files. It then has no achievements or no quests.
    public static AchievementDatabase? Achievements => Contents.Achievements;
    public static DailyQuestsDatabase? DailyQuests => Contents.DailyQuests;

    static readonly Lazy<DatabaseContents> contents = new(() => new());
    static DatabaseContents Contents => contents.Value;

    static FileNotFoundException MissingFile([CallerMemberName] string database = "") =>
        new($"The file of Database.{database} is missing from {DefinitionFiles.Folder}.");

    /// <summary>Registers all definition data to be loaded in the background, before it is first used.</summary>
    internal static void Prepare() => Assets.AddPreparation(() => _ = Contents);
}
