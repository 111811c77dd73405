namespace Strikora.Menu;

/// <summary>The red marks on the home screen and on the header's home button. They point to something new.</summary>
public sealed class NotificationMarks(MainMenu menu)
{
    static readonly GameModeType[] cups = [GameModeType.Copa, GameModeType.LOC, GameModeType.Euro];

    bool _achievementsMarkActive;
    bool _trophyMarkActive;
    bool _questMarkActive;

    public void SetCareerMark(bool active, bool updateModesUI)
    {
        menu.mainButtonsWindow.SetCareerMark(active || AnyModeNeedsAttention);
        if (updateModesUI)
        {
            menu.SetupGameModesUI();
        }
    }

    bool AnyModeNeedsAttention
    {
        get
        {
            var career = menu.Progress.Career;
            if (career is { HasOpenTrophyOrSpecialLevel: true })
            {
                return true;
            }
            if (career is not { LastTrophyIsClaimed: true })
            {
                return Preferences.GetInt(ModesUI.UnlockBasicsKey, 1) == 1;
            }
            return (
                    menu.Progress.DailyChallenges is { Save: not null } challenges
                    && (!challenges.HasName || challenges.GetCycleTimeLeft() <= TimeSpan.Zero)
                ) || Array.Exists(cups, CupNeedsAttention);
        }
    }

    bool CupNeedsAttention(GameModeType mode) =>
        menu.Progress.GetGameModeProgress<CupProgress>(mode) is { } cup
        && (cup.TrophyIsOpenNotClaimed || cup.TrophyIsClaimed || menu.Progress.ChosenTeamIdOf(mode) <= 0);

    public void SetTrophyMark(bool updateHome)
    {
        menu.mainButtonsWindow.SetTrophyMark(AnyTrophyNotSeen());
        if (updateHome)
        {
            HomeButtonMark();
        }
    }

    /// <summary>Whether a trophy was won that the player has not looked at yet.</summary>
    public bool AnyTrophyNotSeen()
    {
        if (menu.Progress.Career is not { } career)
        {
            return false;
        }
        return _trophyMarkActive = Database.Trophies.AllTrophies.Any(t =>
            t is { DisplayObject: not null, Hidden: false, CareerId: > 0 }
            && career.GetProgressById(t.CareerId, out var node)
            && node is { Completed: true, Seen: false }
        );
    }

    public void SetQuestsMark(bool active, bool updateHome)
    {
        menu.mainButtonsWindow.SetQuestsMark(_questMarkActive = active);
        if (updateHome)
        {
            HomeButtonMark();
        }
    }

    /// <param name="count">How many achievements have coins to claim.</param>
    public void SetAchievementsMark(int count, bool updateHome)
    {
        menu.mainButtonsWindow.SetAchievementsMark(count);
        _achievementsMarkActive = count > 0;
        if (updateHome)
        {
            HomeButtonMark();
        }
    }

    /// <summary>Marks the header's home button when another screen has something new.</summary>
    public void HomeButtonMark() =>
        menu.topLeftMenu.ExclamationPoint(
            (_achievementsMarkActive && menu.CurrentContext != MenuContext.Achievements)
                || (_trophyMarkActive && menu.CurrentContext != MenuContext.Trophies)
                || (_questMarkActive && menu.CurrentContext != MenuContext.DailyQuests)
        );
}
