namespace Strikora.Progression;

public enum EuroNodeType
{
    Unknown = 0,
    NormalMode = 1,
    Interactive = 2,
    QualifyFinal = 3,
    GroupMatch = 4,
    PlayoffMatch = 5,
    Trophy = 6,
}
