using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layouts of the coin duels and of the one-on-one, each in a zone around the centre spot.</summary>
static class DuelLayouts
{
    const float GoalScale = 1.1f;

    /// <summary>Builds the coin game with several good coins at a time.</summary>
    public static void BuildCoinGame(SceneObject root) => AddCoinGame(root, good: 4, bad: 3, rivalSpeed: .5f);

    /// <summary>Builds the coin game with one good coin at a time, which both players go for.</summary>
    public static void BuildCoinDuel(SceneObject root) => AddCoinGame(root, good: 1, bad: 3, rivalSpeed: .28f);

    static void AddCoinGame(SceneObject root, int good, int bad, float rivalSpeed) =>
        root.Add(
            new CollectCoinsCareer
            {
                zoneCheckpoint = AddPlayZone(root, CollectCoinsCareer.PlayZoneCode, 52, 48),
                coins =
                [
                    .. Enumerable.Range(0, good).Select(_ => AddCoin(root, CollectCoinsCareer.GoodCoinCode)),
                    .. Enumerable.Range(0, bad).Select(_ => AddCoin(root, CollectCoinsCareer.BadCoinCode)),
                ],
                rivalSpeedFraction = rivalSpeed,
            }
        );

    static Coin AddCoin(SceneObject root, int code) => root.AddCoin(code).Get<Coin>()!;

    public static void BuildOneOnOne(SceneObject root)
    {
        const float GoalX = 38;

        // The goals lie beside the line on which the two players meet, so the player who has won the ball must still
        // turn towards the goal.
        const float GoalZ = 12;
        AddGoal(root, OneOnOneCareer.EnemyGoalCode, GoalX, GoalZ, yaw: -90).GreenColors();
        AddGoal(root, OneOnOneCareer.OwnGoalCode, -GoalX, -GoalZ, yaw: 90).RedColors();
        root.Add(
            new OneOnOneCareer
            {
                playerPos = root.AddSpot(-22, 0),
                enemyPos = root.AddSpot(22, 0, yaw: -90),
                playerGoal = root.AddSpot(-GoalX, -GoalZ),
                zoneCheckpoint = AddPlayZone(root, OneOnOneCareer.PlayZoneCode, 2 * GoalX + 10, 44),
            }
        );
    }

    static PratciseCheckpoint AddGoal(SceneObject root, int code, float x, float z, float yaw)
    {
        var goal = root.AddMiniGoal(x, z, yaw);
        goal.LocalScale = new(GoalScale);
        return goal.AddMouthZone(code);
    }

    static PratciseCheckpoint AddPlayZone(SceneObject root, int code, float length, float width) =>
        root.AddPlayingArea(code, length, width, fill: .08f).WithCones();
}
