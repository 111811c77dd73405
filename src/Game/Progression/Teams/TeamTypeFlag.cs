namespace Strikora.Progression;

/// <summary>The regions and competitions to which a team belongs.</summary>
[Flags]
public enum TeamTypeFlag
{
    None = 0,
    Copa = 1,
    Europe = 2,
    America = 4,
    Other = 8,
    LoC = 16,
    Euro = 32,
}
