namespace Strikora.Stage;

/// <summary>Range in which the mean of a statistic should lie in the matches of a pairing, and the reason.</summary>
sealed record MeanRange(Pairing Pairing, string Statistic, double Min, double Max, string Reason)
{
    static readonly Dictionary<string, Func<MatchSummary, int>> statisticsByName = new()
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
        ["lead"] = match => match.UserGoalLead ?? 0,
    };

    /// <summary>Computes the statistic's mean in the matches, and the standard error of this mean.</summary>
    public (double Mean, double Spread) Measure(IReadOnlyCollection<MatchSummary> matches)
    {
        double[] values = [.. matches.Select(match => (double)statisticsByName[Statistic](match))];
        double mean = values.Average();
        double variance = values.Sum(value => (value - mean) * (value - mean)) / (values.Length - 1);
        return (mean, Math.Sqrt(variance / Pairing.Matches));
    }

    public bool Contains(double mean) => mean >= Min && mean <= Max;
}
