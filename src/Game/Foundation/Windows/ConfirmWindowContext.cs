namespace Strikora.Foundation;

/// <summary>The question that the popup asks.</summary>
public enum ConfirmWindowContext
{
    Unknown = 0,
    Season = 1,
    Tournament = 2,
    QuitGame = 3,
    CopaTeam = 4,
    LoCTeam = 5,
    EuroTeam = 6,
    Customization = 7,
    GDPRConsent = 8,
    DecryptionApology = 9,
    Match = 10,
    Level = 11,
}
