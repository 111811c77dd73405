namespace Strikora.Stage;

/// <summary>The results of a playthrough.</summary>
sealed class Tally
{
    public required int Seed { get; init; }
    public required string InputDeviceName { get; init; }
    public int Trophies { get; set; }
    public int TrophiesInGame { get; set; }
    public int LevelsPlayed { get; set; }
    public int LevelsWon { get; set; }
    public int MatchesPlayed { get; set; }
    public int MatchesWon { get; set; }

    /// <summary>
    /// Minutes on the game's clock until the career's basics were won: the path on the map to its last trophy.
    /// </summary>
    public double? MinutesToWinCareerBasics { get; set; }
    public int EnergyWaitsInCareerBasics { get; set; }
    public int EnergyWaits { get; set; }
    public int MinEnergyInCareerBasics { get; set; } = int.MaxValue;

    /// <summary>Minutes of play, without the time for which the player was away.</summary>
    public double MinutesPlayed { get; set; }
    public int Days { get; set; }
    public int Restarts { get; set; }

    /// <summary>Number of restarts that interrupted a level or a match.</summary>
    public int RestartsInPlay { get; set; }
    public int QuestsClaimed { get; set; }
    public int AchievementsClaimed { get; set; }
    public int KitsBought { get; set; }
    public int EnergyPacksBought { get; set; }
    public int Coins { get; set; }

    /// <summary>
    /// Largest amount of memory that the process used. The values about memory match a player's game only with --drawn.
    /// </summary>
    public int PeakMegabytes { get; set; }
    public List<MemoryOfDay> MemoryByDay { get; } = [];
    public long FramesDrawn { get; set; }

    /// <summary>What the bot failed at so often that it changed from fair to good skill.</summary>
    public List<string> TakenOverByGoodBot { get; } = [];
    public int ErrorCount => Faults.Count;
    public List<string> Faults { get; } = [];
}
