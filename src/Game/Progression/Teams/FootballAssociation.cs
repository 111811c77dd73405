namespace Strikora.Progression;

public enum FootballAssociation
{
    Unknown = 0,
    Spain = 1,
    England = 2,
    Germany = 3,
    Russia = 4,
    Belgium = 5,
    Serbia = 6,
    France = 7,
    Italy = 8,
    Ukraine = 9,
    Netherlands = 10,
    Turkey = 11,
    Portugal = 12,
    Greece = 13,
    Croatia = 14,
    Austria = 15,
    CzechRepublic = 16,
    Hungary = 17,
    Denmark = 18,
}
