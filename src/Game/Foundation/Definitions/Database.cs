using System.Runtime.CompilerServices;

namespace Strikora.Foundation;

/// <summary>
/// The game's definition data. All of it is loaded on first use and then kept. The files ship with
/// the game, so asking for one that is missing is an error.
/// </summary>
public static class Database
{
    public static PlayerDatabase Players => Contents.Players ?? throw MissingFileException();
    public static TeamDatabase Teams => Contents.Teams ?? throw MissingFileException();
    public static PratciseDatabase Pratcises => Contents.Pratcises ?? throw MissingFileException();
    public static CareerDatabase Career => Contents.Career ?? throw MissingFileException();
    public static DailyChallengeDatabase DailyChallenges => Contents.DailyChallenges ?? throw MissingFileException();
    public static CopaDatabase Copa => Contents.Copa ?? throw MissingFileException();
    public static LoCDatabase LoC => Contents.LoC ?? throw MissingFileException();
    public static EuroDatabase Euro => Contents.Euro ?? throw MissingFileException();
    public static DefaultTeamGroups EuroGroups => Contents.EuroGroups ?? throw MissingFileException();
    public static DefaultTeamGroups EuroDrawGroups => Contents.EuroDrawGroups ?? throw MissingFileException();
    public static TrophyDatabase Trophies => Contents.Trophies ?? throw MissingFileException();
    public static LadderNameDatabase LadderNames => Contents.LadderNames ?? throw MissingFileException();
    public static DefaultTeamGroups CopaGroups => Contents.CopaGroups ?? throw MissingFileException();
    public static DefaultTeamGroups LoCGroups => Contents.LoCGroups ?? throw MissingFileException();
    public static StadiumDatabase Stadiums => Contents.Stadiums ?? throw MissingFileException();
    public static FaceDatabase Faces => Contents.Faces ?? throw MissingFileException();
    public static ShopDatabase Shop => Contents.Shop ?? throw MissingFileException();

    // The game also works without these two files. It then has no achievements or no quests.
    public static AchievementDatabase? Achievements => Contents.Achievements;
    public static DailyQuestsDatabase? DailyQuests => Contents.DailyQuests;

    static readonly Lazy<DatabaseContents> contents = new(() => new());
    static DatabaseContents Contents => contents.Value;

    static FileNotFoundException MissingFileException([CallerMemberName] string database = "") =>
        new($"The file of Database.{database} is missing from {DefinitionFiles.Folder}.");

    /// <summary>Registers all definition data to be loaded in the background, before it is first used.</summary>
    internal static void Prepare() => Assets.AddPreparation(() => _ = Contents);
}
