namespace Strikora.Practice;

/// <summary>The kind of task or obstacle in a segment of a course.</summary>
public enum ObstacleType
{
    None = 0,
    Wall = 1,
    Dummies = 2,
    Cones = 3,
    Slalom = 4,
    Lava = 5,
    Rotators = 6,
    Coins = 7,
    Minigoal = 8,
    Gate = 9,
}
