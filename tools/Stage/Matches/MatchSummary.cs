using System.Text.Json;

namespace Strikora.Stage;

/// <summary>
/// Result and statistics of a match, which `stage matches` prints as a line of JSON. Each array holds the home team's
/// number, then the away team's.
/// </summary>
sealed record MatchSummary
{
    static readonly JsonSerializerOptions format = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public required int Seed { get; init; }
    public required bool Finished { get; init; }

    /// <summary>The simulated user's side: 0 at home, 1 away; null without a user.</summary>
    public int? User { get; init; }
    public required int[] Goals { get; init; }

    /// <summary>Goals by which the user has won; negative after a defeat.</summary>
    public int? UserGoalLead => User is { } side ? Goals[side] - Goals[1 - side] : null;
    public int? Points =>
        UserGoalLead switch
        {
            > 0 => 3,
            0 => 1,
            < 0 => 0,
            null => null,
        };
    public required int[] Shots { get; init; }
    public required int[] ShotsOnTarget { get; init; }
    public required int[] Saves { get; init; }
    public required int[] Passes { get; init; }
    public required int[] PassesCompleted { get; init; }

    /// <summary>Tackles that won the ball, including slides.</summary>
    public required int[] Tackles { get; init; }
    public required int[] Slides { get; init; }
    public required int[] Corners { get; init; }
    public required int[] ThrowIns { get; init; }
    public required int[] GoalKicks { get; init; }

    public required int[] PossessionPercent { get; init; }
    public double LongestBallStandstillSeconds { get; init; }
    public double LongestPlayerClusterSeconds { get; init; }
    public int LongestPlayerClusterStartSecond { get; init; }
    public double SimulatedSeconds { get; init; }
    public double RealSeconds { get; init; }
    public long BytesPerFrame { get; init; }

    public static MatchSummary Read(string line) => JsonSerializer.Deserialize<MatchSummary>(line, format)!;

    public override string ToString() => JsonSerializer.Serialize(this, format);
}
