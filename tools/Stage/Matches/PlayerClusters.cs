namespace Strikora.Stage;

/// <summary>
/// Counts clusters: moments in which five or more field players stand close together, with or without the ball. Averages
/// hide such moments, but spectators notice them at once.
/// </summary>
sealed class PlayerClusters
{
    const int MinPlayersInCluster = 5;
    const float ClusterRadius = 8;

    /// <summary>Seconds for which a cluster may break up and still count as the same one.</summary>
    const float MaxInterruptionSeconds = .3f;

    /// <summary>
    /// Seconds from which a cluster counts as lasting. Players who only cross each other's paths are apart again sooner.
    /// </summary>
    public const float MinLastingClusterSeconds = 2;

    readonly List<(double From, double Until)> seen = [];

    public double TotalSeconds { get; private set; }
    public int LastingClusterCount => seen.Count(k => k.Until - k.From >= MinLastingClusterSeconds);
    public (double At, double Length) Longest =>
        seen.Select(k => (k.From, Length: k.Until - k.From)).DefaultIfEmpty().MaxBy(k => k.Length);

    public void Look(Game match, double now, float sinceLastLook)
    {
        Vector3[] places =
        [
            .. match.teamA.Players.Concat(match.teamB.Players).Where(p => !p!.IsGoalkeeper).Select(p => p!.Position),
        ];
        if (
            !places
                .Append(Ball.Instance!.Position)
                .Any(middle => places.Count(p => (p - middle).Flat().Length() < ClusterRadius) >= MinPlayersInCluster)
        )
        {
            return;
        }
        TotalSeconds += sinceLastLook;
        if (seen.Count > 0 && now - seen[^1].Until <= MaxInterruptionSeconds + sinceLastLook)
        {
            seen[^1] = (seen[^1].From, now);
        }
        else
        {
            seen.Add((now - sinceLastLook, now));
        }
    }

    public void Add(PlayerClusters other)
    {
        seen.AddRange(other.seen);
        TotalSeconds += other.TotalSeconds;
    }
}
