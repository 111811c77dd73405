namespace Strikora.Stage;

/// <summary>
/// Five field players and more in one place, round the ball or not. An average hides them, and they are the first thing
/// that an onlooker holds against a match.
/// </summary>
sealed class Knots
{
    const int Men = 5;
    const float Within = 8;

    /// <summary>A knot that parts for no longer than this is still the same one.</summary>
    const float Breath = .3f;

    /// <summary>Players who only cross each other's ways are through before this.</summary>
    public const float Lasting = 2;

    readonly List<(double From, double Until)> seen = [];

    public double Seconds { get; private set; }
    public int LastingOnes => seen.Count(k => k.Until - k.From >= Lasting);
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
                .Any(middle => places.Count(p => (p - middle).Flat().Length() < Within) >= Men)
        )
        {
            return;
        }
        Seconds += sinceLastLook;
        if (seen.Count > 0 && now - seen[^1].Until <= Breath + sinceLastLook)
        {
            seen[^1] = (seen[^1].From, now);
        }
        else
        {
            seen.Add((now - sinceLastLook, now));
        }
    }

    public void Add(Knots other)
    {
        seen.AddRange(other.seen);
        Seconds += other.Seconds;
    }
}
