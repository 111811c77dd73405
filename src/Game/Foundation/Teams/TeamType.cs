namespace Strikora.Foundation;

/// <summary>Club or nation. The numbers are stored in the data.</summary>
public enum TeamType
{
    Nation = 0,
    Club = 1,
}
