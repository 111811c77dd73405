namespace Strikora.Progression;

/// <summary>All definition data, as read from the content folder.</summary>
sealed class DatabaseContents
{
    public readonly PlayerDatabase? Players = DefinitionFiles.Load<PlayerDatabase>("players_v2");
    public readonly TeamDatabase? Teams = DefinitionFiles.Load<TeamDatabase>("teams_v3");
    public readonly PratciseDatabase? Pratcises = DefinitionFiles.Load<PratciseDatabase>("careerPratcises");
    public readonly CareerDatabase? Career = DefinitionFiles.Load<CareerDatabase>("career");
    public readonly DailyChallengeDatabase? DailyChallenges = DefinitionFiles.Load<DailyChallengeDatabase>(
        "dailyChallenges"
    );
    public readonly CopaDatabase? Copa = DefinitionFiles.Load<CopaDatabase>("copaLevels2020");
    public readonly LoCDatabase? LoC = DefinitionFiles.Load<LoCDatabase>("LocLevels");
    public readonly EuroDatabase? Euro = DefinitionFiles.Load<EuroDatabase>("euroLevels");
    public readonly DefaultTeamGroups? EuroGroups = DefinitionFiles.Load<DefaultTeamGroups>("euroTeams2020");
    public readonly DefaultTeamGroups? EuroDrawGroups = DefinitionFiles.Load<DefaultTeamGroups>("euroDrawTeams2020");
    public readonly TrophyDatabase? Trophies = DefinitionFiles.Load<TrophyDatabase>("trophies");
    public readonly LadderNameDatabase? LadderNames = DefinitionFiles.Load<LadderNameDatabase>("ladderNames");
    public readonly DefaultTeamGroups? CopaGroups = DefinitionFiles.Load<DefaultTeamGroups>("copaTeams2020");
    public readonly DefaultTeamGroups? LoCGroups = DefinitionFiles.Load<DefaultTeamGroups>("locTeams2020");
    public readonly StadiumDatabase? Stadiums = DefinitionFiles.Load<StadiumDatabase>("stadiums");
    public readonly FaceDatabase? Faces = DefinitionFiles.Load<FaceDatabase>("faces");
    public readonly AchievementDatabase? Achievements = DefinitionFiles.Load<AchievementDatabase>("achievements");
    public readonly ShopDatabase? Shop = DefinitionFiles.Load<ShopDatabase>("shopDatabase");
    public readonly DailyQuestsDatabase? DailyQuests = DefinitionFiles.Load<DailyQuestsDatabase>("dailyQuestsDatabase");
}
