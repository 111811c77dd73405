namespace Strikora.Campaigns;

/// <summary>Simulates the daily quests until all steps of their reward track are completed.</summary>
static class QuestSimulation
{
    const int MaxDays = 400;
    const float QuestSkipChance = .3f;

    /// <returns>Number of simulated days.</returns>
    public static int Play(int seed)
    {
        using var machine = new SimulatedComputer(seed);
        machine.Now = SimulatedComputer.FirstEvening;
        new DailyQuestsProgress().Create();
        var kits = new HashSet<int>();
        int[] yesterday = [];
        for (int day = 1; day <= MaxDays; day++)
        {
            machine.RestartGame();
            var quests = new DailyQuestsProgress();
            BrokenRuleException.ThrowUnless(quests.LoadProgress(force: false), "the saved quests are lost");
            var today = quests.Save!.AvailableQuests.ToArray();
            int[] ids = [.. today.Select(q => q.Id)];
            BrokenRuleException.ThrowUnless(
                ids.Length == 3
                    && ids.Distinct().Count() == 3
                    && !ids.Intersect(yesterday).Any()
                    && !ids.Contains(Core.QuestFreeCoinLadder),
                "today's quests aren't three new ones"
            );
            yesterday = ids;

            for (int i = 0; i < today.Length; i++)
            {
                if (GameRandom.Value < QuestSkipChance)
                {
                    continue;
                }
                Complete(quests, i, today[i]);
                today[i].IsClaimed = true;
                quests.SaveProgress();
                if (!quests.Save.GetActiveRewardItem(out var step))
                {
                    return day;
                }
                quests.UpdateRewardProgress(step.Id);
                if (!step.Completed)
                {
                    continue;
                }
                BrokenRuleException.ThrowUnless(
                    step.Type != DailyQuestRewardType.Kit
                        || (kits.Add(step.KitId) && Database.Shop.GetExclusiveById(step.KitId) != null),
                    "a kit is won twice or doesn't exist"
                );
                step.IsClaimed = true;
                quests.SaveProgress();
            }
            machine.Now = quests.Save.Timeout.AddMinutes(GameRandom.Range(0, 2000));
            BrokenRuleException.ThrowUnless(
                quests.Save.ValidTimeSpan(out var left) && left <= TimeSpan.Zero,
                "the quests don't expire at the end of the day"
            );
            quests.CreateQuests();
        }
        throw new BrokenRuleException("the reward track can't be completed");
    }

    static void Complete(DailyQuestsProgress quests, int index, DailyQuestProgressItem quest)
    {
        BrokenRuleException.ThrowUnless(quest.MaxProgress > 0, $"quest {quest.Id} has no goal");
        for (int steps = 0; !quest.Completed; steps++)
        {
            BrokenRuleException.ThrowUnless(steps <= quest.MaxProgress, $"quest {quest.Id} can't be completed");
            if (quest.Id == Core.QuestDistance)
            {
                quests.UpdateProgressByValueF(index, 1, force: false, skipSave: true);
            }
            else
            {
                quests.UpdateProgressByValue(index, quest.VariableOne, quest.VariableTwo, force: false, skipSave: true);
            }
        }
        BrokenRuleException.ThrowUnless(
            !quests.UpdateProgressByValue(index, quest.VariableOne, quest.VariableTwo, force: true, skipSave: true),
            $"quest {quest.Id} still counts after it is completed"
        );
    }
}
