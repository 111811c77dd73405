namespace Strikora.Stage;

/// <summary>What a playthrough has come to.</summary>
sealed class Tally
{
    public required int Seed { get; init; }
    public required string Means { get; init; }
    public int Trophies { get; set; }
    public int TrophiesInGame { get; set; }
    public int LevelsPlayed { get; set; }
    public int LevelsWon { get; set; }
    public int MatchesPlayed { get; set; }
    public int MatchesWon { get; set; }

    /// <summary>On the game's clock, until the last trophy of the basics is claimed.</summary>
    public double? MinutesToBasics { get; set; }
    public int EnergyWaitsInBasics { get; set; }
    public int EnergyWaits { get; set; }
    public int LeastEnergyInBasics { get; set; } = int.MaxValue;

    /// <summary>Without the time that the player spent away.</summary>
    public double MinutesPlayed { get; set; }
    public int Days { get; set; }
    public int Restarts { get; set; }

    /// <summary>Those of the restarts that cut off a level or a match.</summary>
    public int RestartsInPlay { get; set; }
    public int QuestsClaimed { get; set; }
    public int AchievementsClaimed { get; set; }
    public int KitsBought { get; set; }
    public int EnergyPacksBought { get; set; }
    public int Coins { get; set; }

    /// <summary>Only with --drawn are these the figures of a player's game.</summary>
    public int PeakMegabytes { get; set; }
    public List<MemoryOfDay> MemoryByDay { get; } = [];
    public long FramesDrawn { get; set; }

    /// <summary>What the fair player gave up on, and the good one took over.</summary>
    public List<string> TakenOver { get; } = [];
    public int Errors => Faults.Count;
    public List<string> Faults { get; } = [];
}
