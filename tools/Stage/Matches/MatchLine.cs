using System.Text.Json;

namespace Strikora.Stage;

/// <summary>What `stage matches` tells of a match, a line of JSON. Of two numbers the first is the home team's.</summary>
sealed record MatchLine
{
    static readonly JsonSerializerOptions format = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public required int Seed { get; init; }
    public required bool Finished { get; init; }

    /// <summary>The side of whoever plays through stick and buttons: 0 at home, 1 away.</summary>
    public int? User { get; init; }
    public required int[] Goals { get; init; }

    /// <summary>By how many goals the user has won; less than 0 where he has lost.</summary>
    public int? Lead => User is { } side ? Goals[side] - Goals[1 - side] : null;
    public int? Points =>
        Lead switch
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

    /// <summary>Those that won the ball, slides among them.</summary>
    public required int[] Tackles { get; init; }
    public required int[] Slides { get; init; }
    public required int[] Corners { get; init; }
    public required int[] ThrowIns { get; init; }
    public required int[] GoalKicks { get; init; }

    /// <summary>In per cent.</summary>
    public required int[] Possession { get; init; }
    public double LongestStall { get; init; }
    public double LongestKnot { get; init; }
    public int KnotAt { get; init; }
    public double SimulatedSeconds { get; init; }
    public double WallSeconds { get; init; }
    public long BytesPerFrame { get; init; }

    public static MatchLine Read(string line) => JsonSerializer.Deserialize<MatchLine>(line, format)!;

    public override string ToString() => JsonSerializer.Serialize(this, format);
}
