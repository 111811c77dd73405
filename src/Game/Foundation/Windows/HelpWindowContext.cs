namespace Strikora.Foundation;

public enum HelpWindowContext
{
    Unknown = 0,
    Season = 1,
    UserProfileSeason = 2,
    UserProfileTournament = 3,
}
