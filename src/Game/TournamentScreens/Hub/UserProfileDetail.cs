using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The team hub of a season or tournament: formation and squad, or each player's goals and assists.</summary>
public sealed class UserProfileDetail : MenuWindow
{
    public required FormationSO formation;
    public required Colour color;
    public required Label[] titles;

    public required Element normalWindow;
    public required FormationPicture formationPicture;
    public required Element squadContents;
    public required Button openButton;

    public required Element detailedWindow;
    public required Element squadDetailedContents;
    public required Button closeButton;
    public required Dictionary<SquadOrder, Button> sortButtons;

    public required Element nextMatchPanel;
    public required Image homeTeam;
    public required Image awayTeam;
    public required Button playButton;
    public required Button startNewButton;
    public required FinalStandingPanel completed;

    SquadOrder sorted;
    bool sortedUp;

    /// <summary>The rows of the statistics, in the order of the formation.</summary>
    public IEnumerable<UserProfileDetailRow> Players => squadDetailedContents.Children.OfType<UserProfileDetailRow>();

    protected override void OnWake()
    {
        foreach (var title in titles)
        {
            title.PointerEvents.Clicked += TitleClicked;
        }
        base.OnWake();
    }

    public void SetTeams(FixtureScreen competition)
    {
        squadContents.Clear();
        squadDetailedContents.Clear();
        if (Database.Teams.GetTeamById(competition.TeamId) is not { } team)
        {
            return;
        }
        SquadPlayer[] squad = [.. SquadPlayer.OfTeam(team, formation, competition.SquadStats)];
        formationPicture.Show(squad);
        foreach (var (index, player) in squad.Index())
        {
            squadContents.Add(new UserProfileDetailRow(player, index, squad.Length, pointsColour: null));
            squadDetailedContents.Add(new UserProfileDetailRow(player, index, squad.Length, color));
        }
        foreach (var title in titles)
        {
            title.Text = team.Name;
        }

        var match = competition.NextMatch;
        nextMatchPanel.Shown = match != null;
        homeTeam.Sprite = Database.Teams.GetTeamById(match?.HomeTeamId ?? 0)?.Badge;
        awayTeam.Sprite = Database.Teams.GetTeamById(match?.AwayTeamId ?? 0)?.Badge;
        completed.Show(competition.Result, team);
        mainCanvas.MainButton = match != null ? playButton : startNewButton;
        SortDefault();
        ShowView(detailed: false);
    }

    public void OpenDetailedWindow()
    {
        ShowView(detailed: true);
        Stage.Main.Focus.Set(closeButton);
        AudioManager.PlayClick();
    }

    /// <summary>Closes the detailed statistics. Returns false if they were not open.</summary>
    public bool CloseDetailedWindow()
    {
        if (!detailedWindow.Shown)
        {
            return false;
        }
        ShowView(detailed: false);
        SortDefault();
        Stage.Main.Focus.Set(openButton);
        AudioManager.PlayClick();
        return true;
    }

    /// <summary>
    /// Sorts the statistics with the highest values first. Choosing the same order again reverses the list.
    /// </summary>
    public void Sort(SquadOrder order)
    {
        sortedUp = order != sorted || !sortedUp;
        sorted = order;
        RowsPositionsUpdate();
        UpdateSortButtons();
    }

    /// <summary>A press on the team's name returns to the team's record, as the back button does.</summary>
    void TitleClicked() => Object.Get<FixtureScreen>()?.BackClicked();

    void SortDefault() => Sort(SquadOrder.Formation);

    void RowsPositionsUpdate()
    {
        var rows = sortedUp
            ? Players.OrderByDescending(row => SortKeyOf(row.Player))
            : Players.OrderBy(row => SortKeyOf(row.Player));
        foreach (var (index, row) in rows.Index())
        {
            row.Index = index;
        }
    }

    void UpdateSortButtons()
    {
        foreach (var (key, button) in sortButtons)
        {
            button.Tint = key == sorted ? color : null;
            button.Icon =
                key != sorted ? ""
                : sortedUp ? "down"
                : "up";
        }
    }

    (int, int, int) SortKeyOf(SquadPlayer player) =>
        sorted switch
        {
            SquadOrder.Points => (player.Points, player.Stats.Goals, player.Stats.Assists),
            SquadOrder.Goals => (player.Stats.Goals, player.Stats.Assists, 0),
            SquadOrder.Assists => (player.Stats.Assists, 0, 0),
            _ => default,
        };

    void ShowView(bool detailed)
    {
        Stage.Main.AnimateScreenChange();
        normalWindow.Shown = !detailed;
        detailedWindow.Shown = detailed;
    }
}
