namespace Strikora.Match;

/// <summary>The numbers stand in save files.</summary>
public enum KitType
{
    Home = 0,
    Away = 1,
    Alternative = 2,
}
