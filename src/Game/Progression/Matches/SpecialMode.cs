namespace Strikora.Progression;

/// <summary>Special rules of a match. The numbers are stored in save files and data.</summary>
public enum SpecialMode
{
    None = 0,
    MaxPower = 1,
    RandomPower = 2,
    BouncyBall = 3,
    NoGoalies = 4,
    FastPlayers = 5,
}
