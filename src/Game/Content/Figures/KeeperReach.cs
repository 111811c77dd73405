using Engine.Animation;

namespace Strikora.Content;

/// <summary>
/// What a goalkeeper covers with each of his dives, and how far and how fast it takes him there. Only these colliders
/// catch a ball: a dive for the wrong height leaves its own band open.
/// </summary>
static class KeeperReach
{
    const float Depth = 1.5f;
    const float Top = Sheet.GoalHeight;

    /// <summary>Along the ground he stops with his legs what his hands have gone away from.</summary>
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
    /// By the squared distance: up to 28 units (.057) most shots that he has to dive for beat him, from 35 (.102) on every
    /// fourth, so that working the ball into the area pays better than shooting on sight.
    /// </summary>
    public static Curve HitChance() => new((0, 0), (.057f, 0), (.102f, 1), (1, 1));

    /// <param name="travel">How far the clip carries his body sideways until the contact.</param>
    /// <param name="reach">How far his hands are ahead of his body then.</param>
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

    /// <summary>The ball's own reach widens each band, so it is made that much lower: none may overlap the next.</summary>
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
