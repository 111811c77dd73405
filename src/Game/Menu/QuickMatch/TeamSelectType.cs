namespace Strikora.Menu;

/// <summary>Whose list a team stands in.</summary>
public enum TeamSelectType
{
    Home = 0,
    Away = 1,
}
