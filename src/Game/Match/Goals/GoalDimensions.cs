namespace Strikora.Match;

/// <summary>Dimensions in units that a goal's colliders and its model share.</summary>
public static class GoalDimensions
{
    public const float PostRadius = .21f;
    public const float NetDepthAtTop = 2.4f;
    public const float NetDepthAtBottom = 6.4f;
}
