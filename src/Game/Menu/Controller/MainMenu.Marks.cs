namespace Strikora.Menu;

// The red marks that point to something new.
partial class MainMenu
{
    bool _achievementsMarkActive;
    bool _trophyMarkActive;
    bool _questMarkActive;

    public void SetCareerMark(bool active, bool updateModesUI)
    {
        mainButtonsWindow.SetCareerMark(active || HasModeNews);
        if (updateModesUI)
        {
            SetupGameModesUI();
        }
    }

    bool HasModeNews
    {
        get
        {
            if (_careerProgress is not { LastTrophyIsClaimed: true })
            {
                return Preferences.GetInt(ModesUI.UnlockBasicsKey, 1) == 1;
            }
            return (
                    _dailyChallengeProgress is { Save: not null } challenges
                    && (!challenges.HasName || CycleTimeLeft(challenges) <= TimeSpan.Zero)
                )
                || HasCupNews(_copaProgress, SelectedCopaTeamID)
                || HasCupNews(_locProgress, SelectedLoCTeamID)
                || HasCupNews(_euroProgress, SelectedEuroTeamID);
        }
    }

    static bool HasCupNews(CupProgress? cup, int team) =>
        cup != null && (cup.TrophyIsOpenNotClaimed || cup.TrophyIsClaimed || team <= 0);

    /// <summary>A clock that was set back must not make the cycle last for ever: its end is moved and kept.</summary>
    internal static TimeSpan CycleTimeLeft(DailyChallengeProgress challenges)
    {
        if (!challenges.Save!.ValidTimeSpan(out var left))
        {
            challenges.SaveTimeout();
        }
        return left;
    }

    public void SetTrophyMark(bool updateHome)
    {
        mainButtonsWindow.SetTrophyMark(AnyTrophyNotSeen());
        if (updateHome)
        {
            HomeButtonMark();
        }
    }

    /// <summary>A trophy that was won and not yet looked at.</summary>
    public bool AnyTrophyNotSeen()
    {
        if (_careerProgress is not { } career)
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
        mainButtonsWindow.SetQuestsMark(_questMarkActive = active);
        if (updateHome)
        {
            HomeButtonMark();
        }
    }

    /// <summary>Marks the header's home button when another screen has something new.</summary>
    public void HomeButtonMark() =>
        topLeftMenu.ExclamationPoint(
            (_achievementsMarkActive && _currentContext != MenuContext.Achievements)
                || (_trophyMarkActive && _currentContext != MenuContext.Trophies)
                || (_questMarkActive && _currentContext != MenuContext.DailyQuests)
        );
}
