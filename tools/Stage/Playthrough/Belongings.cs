namespace Strikora.Stage;

/// <summary>What a player must still have after a restart of the game.</summary>
sealed record Belongings(int Trophies, int LevelsWon, int Coins, int Kits)
{
    /// <summary>Whether nothing of the earlier belongings is missing. Coins don't count, since they can be spent.</summary>
    public bool Includes(Belongings earlier) =>
        Trophies >= earlier.Trophies && LevelsWon >= earlier.LevelsWon && Kits >= earlier.Kits;

    public static Belongings FromCareer(CareerProgress career)
    {
        career.GetStats(out _, out int levelsWon);
        return new(
            Database.Trophies.AllTrophies.Count(trophy => career.IsTrophyClaimed(trophy.ID)),
            levelsWon,
            Currency.Instance.Coins,
            CosmeticsProgress.Instance.GetCount()
        );
    }

    public static Belongings ReadFromDisk()
    {
        var career = new CareerProgress();
        career.LoadProgress(force: true);
        return FromCareer(career);
    }
}
