namespace Strikora.Match;

/// <summary>What makes a match unusual. The numbers stand in save files and data.</summary>
public enum SpecialMode
{
    None = 0,
    MaxPower = 1,
    RandomPower = 2,
    BouncyBall = 3,
    NoGoalies = 4,
    FastPlayers = 5,
}
