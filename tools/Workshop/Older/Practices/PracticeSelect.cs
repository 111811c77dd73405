using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Screen with a path of all practices and rewards, and below it a list of one category's practices. A panel describes the
/// selected practice and starts it, which costs no energy.
/// </summary>
sealed class PracticeSelect : BaseScrollRectWindow
{
    const float CategoryScrollSeconds = .4f;
    const float RewardMarkScale = 1.2f;

    public required SelectTeamScrollRect scrollRect;
    public required MapView scrollMain;
    public required SelectTeamScrollCell[] allCells;
    public required SelectTeamScrollCell[] rewardCells;
    public required MapPanel descriptionWindow;
    public required Label titleText;
    public required Label descriptionText;
    public required LevelPicture fieldImage;
    public required Image rewardImage;
    public required Button playButton;

    /// <summary>Pulsing frame around the selected cell.</summary>
    public required Element selector;

    /// <summary>Creates the mark of a cell that can be played or claimed.</summary>
    public required Func<Element> activeSelector;

    ScrollViewCellData[] cellData = [];
    ScrollViewCellData[] cellRewardData = [];
    ScrollViewCellData[] categoryData = [];
    SelectTeamScrollCell? selectedCell;
    int? selectedRewardIndex;
    int _selectedTeamId = -1;
    int _previousCategory = -1;

    public bool DescriptionIsOpen => descriptionWindow.Shown;

    public override void BackClicked()
    {
        if (DescriptionIsOpen)
        {
            descriptionWindow.ForceCloseDescription();
        }
        else
        {
            base.BackClicked();
        }
    }

    /// <summary>Selects the practice in the centre of the category list, in place of a cell on the path.</summary>
    public override void SelectItemById(int id, bool force)
    {
        SelectOnPath(cell: null, rewardIndex: null);
        _selectedTeamId = id;
    }

    public override void SetDescriptionText(string title, string desc, Sprite? sprite, Element? cell)
    {
        selector.Shown = cell != null;
        cell?.Add(selector);
        titleText.Text = title.ToUpperInvariant();
        descriptionText.Text = desc.ToUpperInvariant();
        bool isReward = selectedRewardIndex != null;
        rewardImage.Sprite = isReward ? sprite : null;
        fieldImage.Shown = !isReward;
        fieldImage.Show(Database.Pratcises.GetPratciseById(_selectedTeamId));
    }

    /// <summary>Selects a cell of the path and opens the panel. A second press on the same cell closes the panel.</summary>
    public void SetDesc(int index, bool reward)
    {
        var cell = (reward ? rewardCells : allCells)[index];
        var data = (reward ? cellRewardData : cellData)[index];
        bool isAgain = cell == selectedCell;
        SelectOnPath(cell, reward ? index : null);
        _selectedTeamId = data.teamId;
        SetDescriptionText(data.title, data.desc, data.practiceImage, cell);
        scrollMain.ScrollToStop(cell);
        OpenOrClosePanel(open: !(isAgain && DescriptionIsOpen));
    }

    /// <summary>Opens or closes the panel for the practice in the centre of the category list.</summary>
    public void DescriptionState()
    {
        if (selectedRewardIndex == null && scrollRect.SelectedTeamID == _selectedTeamId)
        {
            OpenOrClosePanel(open: !DescriptionIsOpen);
        }
    }

    public void PlayClicked()
    {
        if (selectedRewardIndex != null)
        {
            ClaimClicked();
        }
        else if (
            Database.Pratcises.GetPratciseById(_selectedTeamId) is { } practice
            && PracticeListProgress.GetPracticeState(practice.Id) != ScrollViewCellData.LockedState
        )
        {
            Start(practice);
        }
    }

    public void ClaimClicked()
    {
        if (selectedRewardIndex is { } index)
        {
            PracticeListProgress.Claim(index);
        }
    }

    public void SetScroll(int category, int index)
    {
        if (category == _previousCategory)
        {
            return;
        }
        _previousCategory = category;
        descriptionWindow.ForceCloseDescription();
        var practices = Database.Pratcises.GetPratcisesByCategory(category);
        categoryData =
        [
            .. practices.Select((practice, place) => PracticeListProgress.CreateCellData(practice, place + 1)),
        ];
        int reached = categoryData.Count(item => item.state != ScrollViewCellData.LockedState);
        scrollRect.UpdateData(categoryData, lockedIdx: reached, first: true);
        if (index > 0)
        {
            scrollRect.SelectCellByIndex(index, audio: false, CategoryScrollSeconds);
        }
    }

    /// <summary>Changes the appearance of a cell of the category list, without saving its state.</summary>
    public void SetCellState(int index, int state)
    {
        if (state > ScrollViewCellData.DoneState || categoryData.ElementAtOrDefault(index) is not { } data)
        {
            return;
        }
        data.state = state;
        var cell = scrollRect.FindCell(index);
        cell?.UpdateContent(data);
        if (state == ScrollViewCellData.DoneState)
        {
            cell?.PlayDonePS();
        }
        else if (state == ScrollViewCellData.OpenState)
        {
            cell?.PlayUnlockPS();
        }
    }

    public IEnumerator<Wait> TestCoroutine(float delay, int index, int state)
    {
        yield return Wait.Seconds(delay);
        SetCellState(index, state);
    }

    protected override void OnStart()
    {
        base.OnStart();
        scrollRect.Host = this;
        SetAllCells();
    }

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += ResetPreviousCategory;
        ResetPreviousCategory();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= ResetPreviousCategory;

    protected override void OnUpdate() => selector.Scale = new(1.6f + Maths.PingPong(.5f * (float)Time.Now, .2f));

    void ResetPreviousCategory() => _previousCategory = -1;

    void SetAllCells()
    {
        cellData = [.. Database.Pratcises.GetPratcises().Select(PracticeListProgress.CreateCellData)];
        cellRewardData = [.. Database.Pratcises.GetPratciseRewards().Select(PracticeListProgress.CreateCellData)];
        var openPractice = Fill(allCells, cellData, reward: false);
        var openReward = Fill(rewardCells, cellRewardData, reward: true);
        if ((openPractice ?? openReward) is { } first)
        {
            scrollMain.CentreOn(first);
        }
    }

    /// <returns>First cell that can be played or claimed.</returns>
    SelectTeamScrollCell? Fill(SelectTeamScrollCell[] cells, ScrollViewCellData[] items, bool reward)
    {
        SelectTeamScrollCell? firstOpen = null;
        foreach (var (cell, item) in cells.Zip(items))
        {
            cell.SetCell(item, reward);
            if (item.state == ScrollViewCellData.OpenState)
            {
                cell.Add(activeSelector()).Scale = new(reward ? RewardMarkScale : 1);
                firstOpen ??= cell;
            }
        }
        return firstOpen;
    }

    void SelectOnPath(SelectTeamScrollCell? cell, int? rewardIndex)
    {
        selectedCell?.SetSelected(false);
        selectedCell = cell;
        selectedCell?.SetSelected(true);
        selectedRewardIndex = rewardIndex;
        playButton.Text = Loc.Get(rewardIndex == null ? "pratcise_play" : "mainmenu_reward_claim");
    }

    void OpenOrClosePanel(bool open)
    {
        if (descriptionWindow.IsSliding)
        {
            return;
        }
        if (open)
        {
            descriptionWindow.Open();
        }
        else
        {
            descriptionWindow.Close();
        }
    }

    void Start(PratciseDefinition practice)
    {
        var match = Database.Pratcises.GetPratciseMatchById(practice.MatchId);
        bool isPlayable = practice.MatchId > 0 ? match != null : practice.Data != "";
        // The practice scene finds its level by the id of the career node, which differs from the practice's id.
        if (!isPlayable || Database.Career.GetCareerByPratcise(practice.Id) is not { } node)
        {
            return;
        }
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetPratciseGame(node.Id);
        if (match != null)
        {
            info.SetHomeTeamId(match.HomeTeam, isPc: true, KitType.Home, kitId: 0);
            info.SetAwayTeamId(match.AwayTeam, isPc: false, KitType.Away, kitId: 0);
        }
        mainMenu?.PlayPratciseClicked(isPratciseMatch: match != null);
    }
}
