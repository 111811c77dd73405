using Engine.Animation;

namespace Strikora.Content;

/// <summary>
/// The area that a goalkeeper covers with each kind of dive, and how far the dive carries the body. Only these
/// colliders stop a ball, so a dive at the wrong height misses it.
/// </summary>
static class KeeperReach
{
    const float Depth = 1.5f;
    const float Top = Sheet.GoalHeight;

    /// <summary>
    /// Distance in units that the goalkeeper's legs cover in a dive along the ground, on the side that the hands have
    /// left.
    /// </summary>
    const float Legs = 2.8f;

    public static Collider AddHighDive(SceneObject keeper) => AddBand(keeper, from: -.6f, to: 4, Top / 2, Top);

    public static Collider AddMediumDive(SceneObject keeper) => AddBand(keeper, from: -.6f, to: 4, Top / 4, Top / 2);

    public static Collider AddGroundDive(SceneObject keeper) => AddBand(keeper, from: -Legs, to: 4, low: 0, Top / 4);

    public static Collider AddJump(SceneObject keeper) => AddBand(keeper, from: -1, to: 1, Top / 2, Top);

    public static List<ProceduralAnimation> Catches() =>
        [
            Catch("master_catch", number: 1, travel: 3.5f, reach: 3.6f, farthest: 10.5f),
            Catch("medium_jump_catch", number: 2, travel: 3.5f, reach: 4.1f, farthest: 10.5f),
            Catch("dive_catch", number: 3, travel: 4.5f, reach: 3.8f, farthest: 10.5f),
            Catch("catch_easy_jump", number: 4, travel: 2, reach: .4f, farthest: 5.5f),
            Catch("easycatch", number: 5, travel: 0, reach: 0, farthest: 0),
            Catch("zdvihnutie_lopty", number: 6, travel: 0, reach: 0, farthest: 0),
        ];

    /// <summary>
    /// How much a goalkeeper's chance to save a shot rises with the squared distance: 0 is the basic chance, 1 the
    /// maximum. Up to 28 units (.057) most shots that need a dive go in, from 35 units (.102) only every fourth. So it
    /// pays to get close before shooting.
    /// </summary>
    public static Curve HitChance() => new((0, 0), (.057f, 0), (.102f, 1), (1, 1));

    /// <param name="travel">Units by which the clip has moved the body sideways when the hands reach the ball.</param>
    /// <param name="reach">Units by which the hands are then ahead of the body.</param>
    static ProceduralAnimation Catch(string state, int number, float travel, float reach, float farthest) =>
        new()
        {
            StateName = state,
            ClipName = state,
            TypeParam = number,
            BaseDistanceUnit = travel,
            Reach = reach,
            MaxDistance = farthest,
            RotationChange = false,
        };

    /// <summary>
    /// Adds a trigger for the ball between two heights. The ball's own trigger makes it reach further up and down, so
    /// it is made smaller by that radius. Without this, neighbouring triggers would overlap.
    /// </summary>
    static BoxCollider AddBand(SceneObject keeper, float from, float to, float low, float high)
    {
        float bottom = low == 0 ? 0 : low + BallTemplate.Reach;
        float top = MathF.Max(high - BallTemplate.Reach, low + BallTemplate.Reach + .1f);
        return keeper.Add(
            new BoxCollider
            {
                Center = new((from + to) / 2, (bottom + top) / 2 - FigureParts.RootHeight, 0),
                Size = new(to - from, top - bottom, Depth),
                IsTrigger = true,
                Enabled = false,
            }
        );
    }
}
