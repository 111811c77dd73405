using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// First version of the quick match window: two carousels of nations or clubs, a button for random teams and a play
/// button.
/// </summary>
sealed class QuickMatch : MenuWindow
{
    static readonly (int Home, int Away) defaultNations = (2, 1);
    static readonly (int Home, int Away) defaultClubs = (3, 11);

    public required TeamSelectMenu homeSelect;
    public required TeamSelectMenu awaySelect;
    public required TwoValueTextToggle teamTypeToggle;

    int _homeTeamId;
    int _awayTeamId;

    TeamType SelectedTeamType => teamTypeToggle.Value == 0 ? TeamType.Nation : TeamType.Club;

    public void TeamSelected(TeamSelectType type, int id)
    {
        if (Database.Teams.GetTeamById(id) is not { } team)
        {
            return;
        }
        var side = type == TeamSelectType.Home ? homeSelect : awaySelect;
        side.ChangeLogo(team.Badge);
        side.ChangeStats(team.Stats);
        if (type == TeamSelectType.Home)
        {
            _homeTeamId = id;
        }
        else
        {
            _awayTeamId = id;
        }
    }

    /// <summary>Selects two random teams, which may be the same.</summary>
    public void Randomize()
    {
        bool nations = GameRandom.Range(0, 2) == 0;
        teamTypeToggle.SetToggle(nations);
        var teams = nations ? Database.Teams.Nations : Database.Teams.Clubs;
        SelectTeams(teams[GameRandom.Range(0, teams.Length)].ID, teams[GameRandom.Range(0, teams.Length)].ID);
    }

    public void SwitchSide(TeamSelectType side)
    {
        homeSelect.IsActive(side == TeamSelectType.Home);
        awaySelect.IsActive(side == TeamSelectType.Away);
    }

    public void PlayClicked()
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetHomeTeamId(_homeTeamId, isPc: true, KitType.Home, kitId: 0);
        info.SetAwayTeamId(_awayTeamId, isPc: false, KitType.Away, kitId: 0);
        info.SetQuickMatchGame(SelectedTeamType);
        mainMenu?.PlayClicked();
    }

    protected override void OnStart()
    {
        base.OnStart();
        homeSelect.parentMenu = this;
        awaySelect.parentMenu = this;
        teamTypeToggle.SetToggleCallback(TeamTypeToggled);
        SetupTeams(TeamType.Nation);
        if (GameInfo.Instance is { GameType: GameType.QuickMatch } last)
        {
            if (last.GetTeamType == TeamType.Club)
            {
                teamTypeToggle.ToggleClicked();
            }
            SelectTeams(last.HomeTeamId, last.AwayTeamId);
        }
        Database.Teams.SetIDs();
    }

    void TeamTypeToggled()
    {
        SetupTeams(SelectedTeamType);
        AudioManager.PlayClick();
    }

    void SetupTeams(TeamType type)
    {
        homeSelect.Setup(type);
        awaySelect.Setup(type);
        var (home, away) = type == TeamType.Club ? defaultClubs : defaultNations;
        SelectTeams(home, away);
    }

    void SelectTeams(int home, int away)
    {
        homeSelect.SelectTeamById(home, useCallback: true, force: true);
        awaySelect.SelectTeamById(away, useCallback: true, force: true);
    }
}
