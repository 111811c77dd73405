using System.Runtime.CompilerServices;

namespace Strikora.Progression;

/// <summary>
/// The game's definition data. All of it is loaded on first use and then kept. The files ship with
/// the game, so asking for one that is missing is an error.
/// </summary>
public static class Database
{
    public static PlayerDatabase Players => Contents.Players ?? throw CreateMissingFileException();
    public static TeamDatabase Teams => Contents.Teams ?? throw CreateMissingFileException();
    public static PratciseDatabase Pratcises => Contents.Pratcises ?? throw CreateMissingFileException();
    public static CareerDatabase Career => Contents.Career ?? throw CreateMissingFileException();
    public static DailyChallengeDatabase DailyChallenges =>
        Contents.DailyChallenges ?? throw CreateMissingFileException();
    public static CopaDatabase Copa => Contents.Copa ?? throw CreateMissingFileException();
    public static LoCDatabase LoC => Contents.LoC ?? throw CreateMissingFileException();
    public static EuroDatabase Euro => Contents.Euro ?? throw CreateMissingFileException();
    public static DefaultTeamGroups EuroGroups => Contents.EuroGroups ?? throw CreateMissingFileException();
    public static DefaultTeamGroups EuroDrawGroups => Contents.EuroDrawGroups ?? throw CreateMissingFileException();
    public static TrophyDatabase Trophies => Contents.Trophies ?? throw CreateMissingFileException();
    public static LadderNameDatabase LadderNames => Contents.LadderNames ?? throw CreateMissingFileException();
    public static DefaultTeamGroups CopaGroups => Contents.CopaGroups ?? throw CreateMissingFileException();
    public static DefaultTeamGroups LoCGroups => Contents.LoCGroups ?? throw CreateMissingFileException();
    public static StadiumDatabase Stadiums => Contents.Stadiums ?? throw CreateMissingFileException();
    public static FaceDatabase Faces => Contents.Faces ?? throw CreateMissingFileException();
    public static ShopDatabase Shop => Contents.Shop ?? throw CreateMissingFileException();

    // The game also works without these two files. It then has no achievements or no quests.
    public static AchievementDatabase? Achievements => Contents.Achievements;
    public static DailyQuestsDatabase? DailyQuests => Contents.DailyQuests;

    static readonly Lazy<DatabaseContents> contents = new(() => new());
    static DatabaseContents Contents => contents.Value;

    static FileNotFoundException CreateMissingFileException([CallerMemberName] string database = "") =>
        new($"The file of Database.{database} is missing from {DefinitionFiles.Folder}.");

    /// <summary>Registers all definition data to be loaded in the background, before it is first used.</summary>
    internal static void Prepare() => Assets.AddPreparation(() => _ = Contents);
}
