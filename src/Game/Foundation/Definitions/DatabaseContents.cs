namespace Strikora.Foundation;

/// <summary>All definition data, as read from the content folder.</summary>
sealed class DatabaseContents
{
    public readonly PlayerDatabase? Players = Definitions.Load<PlayerDatabase>("players_v2");
    public readonly TeamDatabase? Teams = Definitions.Load<TeamDatabase>("teams_v3");
    public readonly PratciseDatabase? Pratcises = Definitions.Load<PratciseDatabase>("careerPratcises");
    public readonly CareerDatabase? Career = Definitions.Load<CareerDatabase>("career");
    public readonly DailyChallengeDatabase? DailyChallenges = Definitions.Load<DailyChallengeDatabase>(
        "dailyChallenges"
    );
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
