namespace Strikora.Progression;

public enum LoCNodeType
{
    Unknown = 0,
    NormalMode = 1,
    Interactive = 2,
    QualifyFinal = 3,
    PlayoffMatch = 4,
    Trophy = 5,
}
