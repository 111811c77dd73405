namespace Strikora.Menu;

/// <summary>The two sides of a match, for each of which a team is chosen.</summary>
public enum TeamSelectType
{
    Home = 0,
    Away = 1,
}
