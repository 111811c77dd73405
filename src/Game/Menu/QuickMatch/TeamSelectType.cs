namespace Strikora.Menu;

/// <summary>The side in whose list a team is shown.</summary>
public enum TeamSelectType
{
    Home = 0,
    Away = 1,
}
