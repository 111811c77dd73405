using Engine.Animation;

namespace Strikora.Content;

/// <summary>
/// What a goalkeeper covers with each of his dives, and how far and how fast it takes him there. Only these colliders
/// catch a ball: a dive for the wrong height leaves its own band open.
/// </summary>
static class KeeperReach
{
    const float Depth = 1.5f;

    public static void Equip(NewBrankarController keeper, SceneObject root, Collider body)
    {
        // The ball is reached for from a little way off, which widens each band; none may reach into the next.
        BoxCollider Box(float from, float to, float low, float high)
        {
            (low, high) = (
                low == 0 ? 0 : low + BallTemplate.Reach,
                MathF.Max(high - BallTemplate.Reach, low + BallTemplate.Reach + .1f)
            );
            return root.Add(
                new BoxCollider
                {
                    Center = new((from + to) / 2, (low + high) / 2 - .25f, 0),
                    Size = new(to - from, high - low, Depth),
                    IsTrigger = true,
                    Enabled = false,
                }
            );
        }

        keeper.defaultCollider = body;
        float h = Sheet.GoalHeight;
        keeper.diveCollider = Box(-.6f, 4, h / 2, h);
        keeper.mediumDiveCollider = Box(-.6f, 4, h / 4, h / 2);
        keeper.diveGroundCollider = Box(-4, 4, 0, h / 4);
        keeper.jumpCollider = Box(-1, 1, h / 2, h);

        // Number of the state, way of the body aside until the contact, and how far his hands are ahead of it then.
        Add("master_catch", 1, 3.5f, 3.6f, 10.5f);
        Add("medium_jump_catch", 2, 3.5f, 4.1f, 10.5f);
        Add("dive_catch", 3, 4.5f, 3.8f, 10.5f);
        Add("catch_easy_jump", 4, 2, .4f, 5.5f);
        Add("easycatch", 5, 0, 0, 0);
        Add("zdvihnutie_lopty", 6, 0, 0, 0);
        // By the squared distance: easier to beat up to the edge of the area (.07), at his best from 35 units.
        keeper.hitChanceCurve = new Curve((0, .7f), (.07f, .7f), (.1f, 1), (1, 1));

        void Add(string state, int number, float way, float reach, float most) =>
            keeper.proceduralAnimations.Add(
                new()
                {
                    stateName = state,
                    clipName = state,
                    typeParam = number,
                    baseDistanceUnit = way,
                    reach = reach,
                    maxDistance = most,
                    rotationChange = false,
                }
            );
    }
}
