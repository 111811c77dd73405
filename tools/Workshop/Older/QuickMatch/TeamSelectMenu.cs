using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>A carousel of team names between two arrows, with the chosen team's badge and ratings.</summary>
sealed class TeamSelectMenu : Component
{
    const float ActiveAlpha = .78f;
    const float InactiveAlpha = .65f;
    const float InactiveLogoAlpha = .5f;

    public required TeamSelectType type;
    public required Element bg;
    public required Image teamLogo;
    public required Element teamLogoBg;
    public required TeamStatsUI stats;

    /// <summary>
    /// Elements that are visible only while this carousel is active: the arrows, the gradient and the borders.
    /// </summary>
    public required Element[] shownWhenActive;

    /// <summary>Row of team names, which moves to show the chosen name.</summary>
    public required Element container;
    public required float itemWidth;
    public required GradientButtonEffect teamSelectEffect;

    /// <summary>
    /// Animates the badge when the player has moved to the next or previous team. The trigger's name "tocim" is Slovak
    /// for "I turn".
    /// </summary>
    public required StateMachine animator;

    public QuickMatch? parentMenu;

    readonly List<TeamSelectName> teamNames = [];
    int _selectedCountryIndex = -1;
    bool _isActive = true;

    public void Setup(TeamType teamType)
    {
        Clear();
        foreach (var (index, team) in SelectTeamItemComparer.GetSortedTeams(teamType, TeamTypeFlag.None).Index())
        {
            var place = Place.LeftColumn(itemWidth * index, 0, 0, itemWidth);
            teamNames.Add(container.Add(new TeamSelectName(place, team)));
        }
    }

    public bool SelectTeamById(int id, bool useCallback, bool force)
    {
        int index = teamNames.FindIndex(name => name.TeamId == id);
        return index >= 0 && SelectCountryIndex(index, useCallback, force);
    }

    public bool SelectCountryIndex(int index, bool useCallback = true, bool force = false)
    {
        if (teamNames.Count == 0)
        {
            return false;
        }
        index = Math.Clamp(index, 0, teamNames.Count - 1);
        if (index == _selectedCountryIndex && !force)
        {
            return false;
        }
        SetIndex(index);
        if (useCallback)
        {
            parentMenu?.TeamSelected(type, teamNames[index].TeamId);
        }
        return true;
    }

    public void LeftClicked() => MoveSelection(-1);

    public void RightClicked() => MoveSelection(1);

    public void Clicked()
    {
        if (_isActive)
        {
            RightClicked();
        }
    }

    public void IsActive(bool active)
    {
        if (active == _isActive)
        {
            return;
        }
        _isActive = active;
        bg.Alpha = active ? ActiveAlpha : InactiveAlpha;
        teamLogo.Alpha = active ? 1 : InactiveLogoAlpha;
        teamLogoBg.Alpha = teamLogo.Alpha;
        foreach (var element in shownWhenActive)
        {
            element.Shown = active;
        }
        teamSelectEffect.SetIsActive(active);
    }

    public void ChangeLogo(Sprite? logo) => teamLogo.Sprite = logo;

    public void ChangeStats(TeamAttributes ratings) => stats.SetStats(ratings);

    protected override void OnWake() => bg.Alpha = ActiveAlpha;

    protected override void OnEnabled() => Loc.LanguageChanged += UpdateTeamNames;

    protected override void OnDisabled() => Loc.LanguageChanged -= UpdateTeamNames;

    void MoveSelection(int offset)
    {
        int count = teamNames.Count;
        if (count > 0 && SelectCountryIndex((_selectedCountryIndex + offset + count) % count))
        {
            animator.Set("tocim");
            AudioManager.PlayClick();
        }
    }

    void Clear()
    {
        SetIndex(0);
        teamNames.Clear();
        container.Clear();
    }

    void SetIndex(int index)
    {
        _selectedCountryIndex = index;
        container.MoveTo(-itemWidth * index);
    }

    void UpdateTeamNames() => teamNames.ForEach(name => name.UpdateText());
}
