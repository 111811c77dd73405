namespace Strikora.Match;

// What happens in a match and counts for achievements and daily quests.
partial class Game
{
    AchievementProgress? _achievProgress;
    DailyQuestsProgress? _dailyQuestsProgress;
    DailyQuestWrapper? _questIndex1;
    DailyQuestWrapper? _questIndex2;
    DailyQuestWrapper? _questIndex3;
    AchievementWrapper? _goalsAchiev;
    AchievementWrapper? _modeGoalsAchiev;
    AchievementWrapper? _passesAchiev;
    AchievementWrapper? _tacklesAchiev;
    AchievementWrapper? _slidesAchiev;
    AchievementWrapper? _distanceAchiev;
    AchievementWrapper? _tricksAchiev;
    AchievementWrapper? _throwInsAchiev;
    AchievementWrapper? _cornersAchiev;

    void LoadCounting()
    {
        var achievements = new AchievementProgress();
        if (achievements.LoadProgress(false))
        {
            _achievProgress = achievements;
            _goalsAchiev = GetAchievWrapper(Core.AchievementGeneralGoalsId);
            _modeGoalsAchiev = GetAchievWrapper(
                Info.GameType switch
                {
                    GameType.Tournament => Core.AchievementTournamentGoalsId,
                    GameType.LoC => Core.AchievementChampionsGoalsId,
                    GameType.Copa => Core.AchievementCopaGoalsId,
                    _ => 0,
                }
            );
            _passesAchiev = GetAchievWrapper(Core.AchievementGeneralPassesId);
            _tacklesAchiev = GetAchievWrapper(Core.AchievementGeneralTacklesId);
            _slidesAchiev = GetAchievWrapper(Core.AchievementGeneralSlidesId);
            _distanceAchiev = GetAchievWrapper(Core.AchievementGeneralDistanceId);
            _tricksAchiev = GetAchievWrapper(Core.AchievementGeneralTrickPlayersId);
            _throwInsAchiev = GetAchievWrapper(Core.AchievementGeneralThrowInsId);
            _cornersAchiev = GetAchievWrapper(Core.AchievementGeneralCornerKicksId);
        }
        if (AchievementPopup.Instance == null)
        {
            achievementsPopup.Create<AchievementPopup>().SetupProgress(achievements);
        }

        var quests = new DailyQuestsProgress();
        if (!quests.LoadProgress(false))
        {
            return;
        }
        _dailyQuestsProgress = quests;
        _questIndex1 = GetDailyQuestWrapper(0);
        _questIndex2 = GetDailyQuestWrapper(1);
        _questIndex3 = GetDailyQuestWrapper(2);
    }

    AchievementWrapper? GetAchievWrapper(int id) =>
        id > 0
        && _achievProgress != null
        && Database.Achievements?.GetAchievementDefinition(id) is { } definition
        && _achievProgress.GetProgressById(id, out var item)
            ? new(definition, item)
            : null;

    DailyQuestWrapper? GetDailyQuestWrapper(int slot) =>
        _dailyQuestsProgress?.Save is { } save && save.GetItem(slot, out var item) && item != null ? new(item) : null;

    void UpdateAchiev(AchievementWrapper? achievement)
    {
        if (achievement != null && achievement.Update())
        {
            Announce(achievement);
        }
    }

    void UpdateAchiev(AchievementWrapper? achievement, float value)
    {
        if (achievement != null && achievement.UpdateF(value))
        {
            Announce(achievement);
        }
    }

    static void ResetAchiev(AchievementWrapper? achievement) => achievement?.ResetStage();

    /// <summary>Saves a completed stage, queues its popup and dims the score behind it.</summary>
    void Announce(AchievementWrapper achievement)
    {
        achievement.SetAsSeen();
        _achievProgress?.SaveProgress();
        _achievPopup?.AddAchievement(achievement.Def, achievement.ProgressItem!);
        uiGameScore.SetAlpha(.3f, instant: false);
    }

    void UpdateQuest(int questId, int first, int second, float value)
    {
        if (_dailyQuestsProgress == null)
        {
            return;
        }
        var quest =
            _questIndex1?.QuestID == questId ? _questIndex1
            : _questIndex2?.QuestID == questId ? _questIndex2
            : _questIndex3?.QuestID == questId ? _questIndex3
            : null;
        // To write at every pass would make the match stutter: what is not complete is kept with the result.
        if (quest != null && quest.UpdateQuest(first, second, value) && quest.IsCompleted)
        {
            _dailyQuestsProgress.SaveProgress();
        }
    }

    public void StatUpdated(TeamSide side, GameStatType type, bool complete)
    {
        if (!complete)
        {
            return;
        }
        switch (type)
        {
            case GameStatType.Pass
                when _passesAchiev != null
                    && _gameState == GameState.Match
                    && (side == TeamSide.Home ? HomeTeam : AwayTeam) is { IsPlayerControlled: true }:
                Count(_passesAchiev, Core.QuestPasses);
                break;
            case GameStatType.Tackle:
                Count(_tacklesAchiev, Core.QuestTackles);
                break;
            case GameStatType.SlideTackle:
                Count(_slidesAchiev, Core.QuestSlides);
                break;
            case GameStatType.Trick:
                Count(_tricksAchiev, Core.QuestTricks);
                break;
            case GameStatType.Aut:
                UpdateAchiev(_throwInsAchiev);
                break;
            case GameStatType.Corner:
                UpdateAchiev(_cornersAchiev);
                break;
        }
    }

    void Count(AchievementWrapper? achievement, int quest)
    {
        UpdateAchiev(achievement);
        UpdateQuest(quest, 0, 0, 0);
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
        UpdateAchiev(_distanceAchiev, value);
        UpdateQuest(Core.QuestDistance, 0, 0, value);
    }
}
