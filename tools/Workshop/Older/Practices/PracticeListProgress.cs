namespace Strikora.Workshop;

/// <summary>Progress in the practice list: the id of the last finished practice, and a state for each reward.</summary>
static class PracticeListProgress
{
    /// <summary>Id of the last finished practice, or 0 if the saved value is missing or was tampered with.</summary>
    public static int MaxFinishedId => GameData.GetInt(Core.MaxFinishedPracticeIDKey, out int id) ? id : 0;

    public static string RewardKey(int index) => $"practiceReward{index}";

    public static int GetPracticeState(int practiceId) =>
        (practiceId - MaxFinishedId) switch
        {
            < 1 => ScrollViewCellData.DoneState,
            1 => ScrollViewCellData.OpenState,
            _ => ScrollViewCellData.LockedState,
        };

    /// <summary>Creates the list item of a practice, with title and description from the career.</summary>
    public static ScrollViewCellData CreateCellData(PratciseDefinition practice, int index)
    {
        var stop = Database.Career.GetCareerByPratcise(practice.Id);
        return new()
        {
            sprite = GetIcon(stop),
            teamId = practice.Id,
            state = GetPracticeState(practice.Id),
            title = stop?.LocalizedTitle ?? "",
            desc = stop?.LocalizedDescription ?? "",
            indexInCategory = index,
            practiceImage = practice.Image,
        };
    }

    /// <summary>
    /// Creates the list item of a reward. If a later practice is already finished, the reward is saved as claimed.
    /// </summary>
    public static ScrollViewCellData CreateCellData(PratciseRewardDefinition reward, int index)
    {
        if (reward.Position < MaxFinishedId)
        {
            Preferences.SetInt(RewardKey(index), ScrollViewCellData.DoneState);
        }
        return new()
        {
            sprite = reward.LogoDone,
            teamId = reward.Id,
            state = Preferences.GetInt(RewardKey(index)),
            title = Loc.Get("mainmenu_reward"),
            indexInCategory = index,
            practiceImage = reward.Image,
        };
    }

    /// <summary>Claims a reward if it is ready, and opens the next practice.</summary>
    public static void Claim(int index)
    {
        if (Preferences.GetInt(RewardKey(index)) != ScrollViewCellData.OpenState)
        {
            return;
        }
        GameData.GetInt(Core.MaxFinishedPracticeIDKey, out int finished);
        GameData.SetInt(Core.MaxFinishedPracticeIDKey, finished + 1);
        Preferences.SetInt(RewardKey(index), ScrollViewCellData.DoneState);
    }

    static string GetIcon(CareerDefinition? stop) =>
        stop?.PratciseType switch
        {
            BasicsPracticeType.Movement => "sprint",
            BasicsPracticeType.Pass => "pass",
            BasicsPracticeType.Shoot => "shoot",
            BasicsPracticeType.Kick => "corner",
            BasicsPracticeType.Defend => "defend",
            BasicsPracticeType.Trick => "trick",
            _ => "cone",
        };
}
