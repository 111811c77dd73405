namespace Strikora.Stage;

/// <summary>Between which values the mean of a figure should lie in these matches, and why.</summary>
sealed record Bound(Pairing Pairing, string Figure, double Least, double Most, string Why)
{
    static readonly Dictionary<string, Func<MatchLine, int>> figures = new()
    {
        ["goals"] = match => match.Goals.Sum(),
        ["shots"] = match => match.Shots.Sum(),
        ["passes"] = match => match.Passes.Sum(),
        ["tackles"] = match => match.Tackles.Sum(),
        ["slides"] = match => match.Slides.Sum(),
        ["throw-ins"] = match => match.ThrowIns.Sum(),
        ["corners"] = match => match.Corners.Sum(),
        ["goal kicks"] = match => match.GoalKicks.Sum(),
        ["points"] = match => match.Points ?? 0,
        ["lead"] = match => match.Lead ?? 0,
    };

    /// <summary>The mean of these matches, and the standard deviation of such a mean over as many as one check plays.</summary>
    public (double Mean, double Spread) Measure(IReadOnlyCollection<MatchLine> matches)
    {
        double[] values = [.. matches.Select(match => (double)figures[Figure](match))];
        double mean = values.Average();
        double variance = values.Sum(value => (value - mean) * (value - mean)) / (values.Length - 1);
        return (mean, Math.Sqrt(variance / Pairing.Matches));
    }

    public bool Holds(double mean) => mean >= Least && mean <= Most;
}
