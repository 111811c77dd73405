namespace Strikora.Workshop;

// Saves of quests, achievements and daily challenges.
partial class SavedGames
{
    /// <summary>
    /// Completes today's first quests but doesn't claim their rewards. The next claim completes the open step of the
    /// reward track.
    /// </summary>
    /// <param name="trackSteps">Steps of the reward track that are completed and claimed.</param>
    public static void CompleteQuests(int count, int trackSteps = 0)
    {
        var quests = new DailyQuestsProgress();
        quests.Create();
        foreach (var quest in quests.Save!.AvailableQuests.Take(count))
        {
            quest.CountF(quest.MaxProgress);
        }
        foreach (var (index, step) in quests.Save.AllRewards.Take(trackSteps + 1).Index())
        {
            step.Completed = index < trackSteps;
            step.IsClaimed = step.Completed;
            step.CurrentProgress = step.Completed ? step.MaxProgress : step.MaxProgress - 1;
        }
        quests.SaveProgress(saveTimeout: true);
    }

    /// <summary>Gives every achievement of a category the same count. No reward is claimed.</summary>
    public static void CountAchievements(AchievementCategoryType category, int steps)
    {
        var achievements = new AchievementProgress();
        achievements.Create();
        foreach (var achievement in achievements.InCategory(category))
        {
            for (int i = 0; i < steps; i++)
            {
                achievement.Update();
            }
        }
        achievements.SaveProgress();
        GameData.SetInt(Core.AchievementsVersionKey, achievements.CurrentVersion);
        GameData.ApplyChanges();
    }

    /// <summary>
    /// Writes a first cycle of daily challenges in which the player has entered a name for the ladder and won the first
    /// rounds.
    /// </summary>
    public static void PlayChallenges(int roundsWon, int reward)
    {
        var challenges = new DailyChallengeProgress();
        challenges.Create().SetName("Nora Ten");
        challenges.NewCycle(doubleRewards: false, division: 0);
        challenges.CreateLadder(headStartCycles: 0);
        foreach (var round in challenges.Save!.Cycle!.Items.Take(roundsWon))
        {
            challenges.RecordRound(round.LevelId, reward, win: true);
        }
        challenges.SaveProgress(saveTimeout: true);
    }
}
