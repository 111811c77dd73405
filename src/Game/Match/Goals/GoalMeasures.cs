namespace Strikora.Match;

/// <summary>Dimensions in units that a goal's colliders and its model share.</summary>
public static class GoalMeasures
{
    public const float PostRadius = .21f;
    public const float NetDepthAtTop = 2.4f;
    public const float NetDepthAtFoot = 6.4f;
}
