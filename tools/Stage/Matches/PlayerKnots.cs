namespace Strikora.Stage;

/// <summary>
/// Counts knots: moments in which five or more field players stand close together, with or without the ball. Averages hide
/// such moments, but spectators notice them at once.
/// </summary>
sealed class PlayerKnots
{
    const int MinPlayersInKnot = 5;
    const float KnotRadius = 8;

    /// <summary>Seconds for which a knot may break up and still count as the same one.</summary>
    const float MaxInterruptionSeconds = .3f;

    /// <summary>
    /// Seconds from which a knot counts as lasting. Players who only cross each other's paths are apart again sooner.
    /// </summary>
    public const float MinLastingKnotSeconds = 2;

    readonly List<(double From, double Until)> seen = [];

    public double TotalSeconds { get; private set; }
    public int LastingKnotCount => seen.Count(k => k.Until - k.From >= MinLastingKnotSeconds);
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
                .Any(middle => places.Count(p => (p - middle).Flat().Length() < KnotRadius) >= MinPlayersInKnot)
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

    public void Add(PlayerKnots other)
    {
        seen.AddRange(other.seen);
        TotalSeconds += other.TotalSeconds;
    }
}
