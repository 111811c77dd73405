using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// First version of the team selection: a list of badges, with name and ratings of the team in the centre.
/// </summary>
sealed class SelectTeamWindow : BaseScrollRectWindow
{
    public required SelectTeamScrollRect scrollRect;
    public required Label selectedTeamName;
    public required TeamStatsUI stats;
    public required Label titleText;

    TeamType teamType;
    TeamTypeFlag filterFlag;
    SelectTeamContext? _callbackContext;
    int _selectedTeamId = -1;
    bool _setup;
    bool _localizationChanged;

    /// <summary>Mode whose map has asked for a team, or null for a season or tournament.</summary>
    GameModeType? RequestingMode =>
        _callbackContext?.Mode is GameModeType.Copa or GameModeType.Career_Basics ? _callbackContext.Mode : null;

    public void Setup(TeamType type, TeamTypeFlag filterFlags)
    {
        if (_setup && type == teamType && filterFlags == filterFlag)
        {
            return;
        }
        teamType = type;
        filterFlag = filterFlags;
        UpdateTitle();
        var teams = SelectTeamItemComparer
            .GetSortedTeams(type, filterFlags)
            .Select(team => new ScrollViewCellData { sprite = team.Badge, teamId = team.ID });
        scrollRect.UpdateData([.. teams], lockedIdx: 0, first: true);
        _setup = true;
    }

    public override void SelectItemById(int id, bool force)
    {
        if ((id == _selectedTeamId && !force) || Database.Teams.GetTeamById(id) is not { } team)
        {
            return;
        }
        selectedTeamName.Text = team.Name.ToUpperInvariant();
        stats.SetStats(team.Stats);
        _selectedTeamId = id;
    }

    public override void Show() => Show(context: null);

    public void Show(SelectTeamContext? context)
    {
        base.Show();
        _callbackContext = context;
        scrollRect.CanPlayerScroll = true;
        if (_localizationChanged)
        {
            SelectItemById(_selectedTeamId, force: true);
            _localizationChanged = false;
        }
    }

    public override void Hide()
    {
        scrollRect.CanPlayerScroll = false;
        base.Hide();
    }

    public void AcceptClicked()
    {
        var mode = RequestingMode ?? (teamType == TeamType.Club ? GameModeType.Season : GameModeType.Tournament);
        Hide();
        mainMenu?.SelectTeamByID(mode, scrollRect.SelectedTeamID, KitType.Home, kitId: 0);
    }

    public override void BackClicked()
    {
        if (RequestingMode is { } mode)
        {
            Hide();
            mainMenu?.CancelTeamSelection(mode);
        }
        else
        {
            base.BackClicked();
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        scrollRect.Host = this;
        Setup(TeamType.Nation, TeamTypeFlag.Europe);
    }

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += OnLanguageChanged;
        OnLanguageChanged();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged()
    {
        _localizationChanged = true;
        UpdateTitle();
    }

    void UpdateTitle() => titleText.Text = Loc.Get(teamType == TeamType.Club ? "season_choose" : "tournament_choose");
}
