namespace Strikora.Match;

public enum CameraFollowType
{
    Static = 0,
    Moving = 1,
    Animated = 2,
    Relative = 3,
}
