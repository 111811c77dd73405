namespace Strikora.Match;

public enum PlayerState
{
    Idle = 0,
    Moving = 1,
    Passing = 2,
    Shooting = 3,
    Tackling = 4,
}
