namespace Strikora.Match;

partial class Team
{
    int previousShooterIndex = -1;

    public int PlayerCount => Players.Length;

    public SoccerPlayer? GetPlayer(int index) => (uint)index < (uint)Players.Length ? Players[index] : null;

    /// <summary>The nearest player; of two equally near ones, the first.</summary>
    public SoccerPlayer? GetClosestPlayer(Vector3 refPosition, BallOwner? skipPlayer, bool includeGoalkeeper)
    {
        SoccerPlayer? closest = null;
        float least = float.PositiveInfinity;
        foreach (var player in Players)
        {
            if (!Counts(player, skipPlayer, includeGoalkeeper))
            {
                continue;
            }
            float distance = Vector3.DistanceSquared(player!.Position, refPosition);
            if (distance < least)
            {
                closest = player;
                least = distance;
            }
        }
        return closest;
    }

    static bool Counts(SoccerPlayer? player, BallOwner? skipped, bool keepersToo) =>
        player is not null && (keepersToo || !player.IsGoalkeeper) && (skipped is null || player != skipped);

    public SoccerPlayer? GetPlayerByID(int id)
    {
        foreach (var player in Players)
        {
            if (player?.ID == id)
            {
                return player;
            }
        }
        return null;
    }

    SoccerPlayer? LastPlayer => Players.Length > 0 ? Players[^1] : null;

    public SoccerPlayer? GetKickoffPlayer() => LastPlayer;

    public SoccerPlayer? GetCornerKickShooter() => LastPlayer;

    public void ResetPenaltyShooters() => previousShooterIndex = -1;

    /// <summary>From the last slot down to the first field player, and again; never the goalkeeper.</summary>
    public SoccerPlayer? GetPenaltyShooter()
    {
        if (Players.Length == 0)
        {
            return null;
        }
        previousShooterIndex = previousShooterIndex <= 1 ? Players.Length - 1 : previousShooterIndex - 1;
        return Players[previousShooterIndex];
    }
}
