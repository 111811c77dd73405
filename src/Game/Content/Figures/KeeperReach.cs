using Engine.Animation;

namespace Strikora.Content;

/// <summary>
/// The areas in which a goalkeeper's dives stop the ball, and how far each dive carries the body. A dive at the wrong height
/// misses the ball.
/// </summary>
static class KeeperReach
{
    const float ColliderDepth = 1.5f;
    const float Top = PitchDimensions.GoalHeight;

    /// <summary>
    /// Distance in units that the goalkeeper's legs cover in a dive along the ground, on the side opposite to the hands.
    /// </summary>
    const float LegReach = 2.8f;

    public static Collider AddHighDiveCollider(SceneObject keeper) =>
        AddDiveCollider(keeper, minX: -.6f, maxX: 4, Top / 2, Top);

    public static Collider AddMediumDiveCollider(SceneObject keeper) =>
        AddDiveCollider(keeper, minX: -.6f, maxX: 4, Top / 4, Top / 2);

    public static Collider AddGroundDiveCollider(SceneObject keeper) =>
        AddDiveCollider(keeper, minX: -LegReach, maxX: 4, minHeight: 0, Top / 4);

    public static Collider AddJumpCollider(SceneObject keeper) =>
        AddDiveCollider(keeper, minX: -1, maxX: 1, Top / 2, Top);

    public static List<ProceduralAnimation> CreateCatchAnimations() =>
        [
            Catch("master_catch", number: 1, bodyDistance: 3.5f, handDistance: 3.6f, maxDistance: 10.5f),
            Catch("medium_jump_catch", number: 2, bodyDistance: 3.5f, handDistance: 4.1f, maxDistance: 10.5f),
            Catch("dive_catch", number: 3, bodyDistance: 4.5f, handDistance: 3.8f, maxDistance: 10.5f),
            Catch("catch_easy_jump", number: 4, bodyDistance: 2, handDistance: .4f, maxDistance: 5.5f),
            Catch("easycatch", number: 5, bodyDistance: 0, handDistance: 0, maxDistance: 0),
            Catch("zdvihnutie_lopty", number: 6, bodyDistance: 0, handDistance: 0, maxDistance: 0),
        ];

    /// <summary>
    /// How much the distance helps the goalkeeper to save a shot: 0 leaves the basic chance, 1 raises it to the maximum. It
    /// rises between 28 and 35 units, so that it pays to get close before shooting.
    /// </summary>
    public static Curve SaveChanceGainByDistance() => new((0, 0), (.057f, 0), (.102f, 1), (1, 1));

    /// <param name="bodyDistance">Units by which the clip has moved the body sideways when the hands reach the ball.</param>
    /// <param name="handDistance">Distance in units from the body to the hands when they touch the ball.</param>
    static ProceduralAnimation Catch(
        string state,
        int number,
        float bodyDistance,
        float handDistance,
        float maxDistance
    ) =>
        new()
        {
            StateName = state,
            ClipName = state,
            TypeParam = number,
            BaseDistanceUnit = bodyDistance,
            HandDistance = handDistance,
            MaxDistance = maxDistance,
            RotationChange = false,
        };

    /// <summary>
    /// Adds a trigger that stops balls between two heights. It is slightly smaller, because the ball's own trigger is larger
    /// than the ball.
    /// </summary>
    static BoxCollider AddDiveCollider(SceneObject keeper, float minX, float maxX, float minHeight, float maxHeight)
    {
        float bottom = minHeight == 0 ? 0 : minHeight + BallTemplate.PickUpRadius;
        float top = MathF.Max(maxHeight - BallTemplate.PickUpRadius, minHeight + BallTemplate.PickUpRadius + .1f);
        return keeper.Add(
            new BoxCollider
            {
                Center = new((minX + maxX) / 2, (bottom + top) / 2 - FigureParts.RootHeight, 0),
                Size = new(maxX - minX, top - bottom, ColliderDepth),
                IsTrigger = true,
                Enabled = false,
            }
        );
    }
}
