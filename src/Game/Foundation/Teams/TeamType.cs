namespace Strikora.Foundation;

/// <summary>The numbers stand in the data.</summary>
public enum TeamType
{
    Nation = 0,
    Club = 1,
}
