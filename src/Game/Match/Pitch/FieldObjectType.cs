namespace Strikora.Match;

public enum FieldObjectType
{
    Unknown = 0,
    FieldPlayer = 1,
    Goalkeeper = 2,
    Ball = 3,
}
