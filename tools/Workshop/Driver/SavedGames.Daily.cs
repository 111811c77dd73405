namespace Strikora.Workshop;

// Saves of quests, achievements and daily challenges.
partial class SavedGames
{
    /// <summary>
    /// Completes today's first quests without claiming their rewards. One more claim completes the next step of the reward
    /// track.
    /// </summary>
    /// <param name="claimedTrackSteps">Steps of the reward track that are completed and claimed.</param>
    public static void WriteCompletedQuests(int count, int claimedTrackSteps = 0)
    {
        var quests = new DailyQuestsProgress();
        quests.Create();
        foreach (var quest in quests.Save!.AvailableQuests.Take(count))
        {
            quest.AddProgress(quest.MaxProgress);
        }
        foreach (var (index, step) in quests.Save.AllRewards.Take(claimedTrackSteps + 1).Index())
        {
            step.Completed = index < claimedTrackSteps;
            step.IsClaimed = step.Completed;
            step.CurrentProgress = step.Completed ? step.MaxProgress : step.MaxProgress - 1;
        }
        quests.SaveProgress(saveTimeout: true);
    }

    /// <summary>Gives every achievement of a category the same count. No reward is claimed.</summary>
    public static void WriteAchievementCounts(AchievementCategoryType category, int count)
    {
        var achievements = new AchievementProgress();
        achievements.Create();
        foreach (var achievement in achievements.GetByCategory(category))
        {
            for (int i = 0; i < count; i++)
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
    public static void WriteChallenges(int roundsWon, int reward)
    {
        var challenges = new DailyChallengeProgress();
        challenges.Create().SetName("Nora Ten");
        challenges.StartNewCycle(doubleRewards: false, division: 0);
        challenges.CreateLadder(headStartCycles: 0);
        foreach (var round in challenges.Save!.Cycle!.Items.Take(roundsWon))
        {
            challenges.RecordRound(round.LevelId, reward, win: true);
        }
        challenges.SaveProgress(saveTimeout: true);
    }
}
