namespace Strikora.Progression;

/// <summary>Which of a team's kits is worn. The numbers are stored in save files.</summary>
public enum KitType
{
    Home = 0,
    Away = 1,
    Alternative = 2,
}
