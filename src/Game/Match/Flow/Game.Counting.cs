namespace Strikora.Match;

// What happens in a match and counts for achievements and daily quests.
partial class Game
{
    readonly AchievementProgress _achievProgress = new();
    readonly DailyQuestsProgress _dailyQuestsProgress = new();

    void LoadCounting()
    {
        _achievProgress.LoadProgress(false);
        _dailyQuestsProgress.LoadProgress(false);
    }

    /// <summary>To write at every pass would make the match stutter: what reaches no stage is saved with the result.</summary>
    void UpdateAchiev(int id) => _achievProgress.UpdateAchiev(id, save: false);

    public void StatUpdated(TeamSide side, GameStatType type, bool complete)
    {
        if (!complete)
        {
            return;
        }
        switch (type)
        {
            case GameStatType.Pass
                when State == GameState.Match && (side == TeamSide.Home ? HomeTeam : AwayTeam).IsPlayerControlled:
                Count(Core.AchievementGeneralPassesId, Core.QuestPasses);
                break;
            case GameStatType.Tackle:
                Count(Core.AchievementGeneralTacklesId, Core.QuestTackles);
                break;
            case GameStatType.SlideTackle:
                Count(Core.AchievementGeneralSlidesId, Core.QuestSlides);
                break;
            case GameStatType.Trick:
                Count(Core.AchievementGeneralTrickPlayersId, Core.QuestTricks);
                break;
            case GameStatType.Aut:
                UpdateAchiev(Core.AchievementGeneralThrowInsId);
                break;
            case GameStatType.Corner:
                UpdateAchiev(Core.AchievementGeneralCornerKicksId);
                break;
        }
    }

    void Count(int achievement, int quest)
    {
        UpdateAchiev(achievement);
        _dailyQuestsProgress.UpdateQuest(quest);
    }

    /// <summary>Counts the distance that the user's player has run with the ball.</summary>
    public void StatUpdatedF(GameStatType type, float value)
    {
        if (type != GameStatType.Distance || Info.GameType == GameType.Pratcise)
        {
            return;
        }
        value *= Core.MetersToPixels;
        if (value <= .0001f)
        {
            return;
        }
        _achievProgress.UpdateAchiev(Core.AchievementGeneralDistanceId, value);
        _dailyQuestsProgress.UpdateQuest(Core.QuestDistance, value: value);
    }
}
