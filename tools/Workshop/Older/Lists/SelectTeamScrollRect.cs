using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Row of large cells that always stops at one cell, and tells its screen which one.</summary>
sealed class SelectTeamScrollRect : Element
{
    const float CellWidth = SelectTeamScrollCell.CellWidth;
    const float PressedCellScrollSeconds = .4f;

    readonly ScrollViewCellContext context;
    readonly SnapScroller scrollPositionController;
    readonly CellList<ScrollViewCellData, ScrollViewCellContext> list;

    /// <summary>Line behind the unlocked items.</summary>
    readonly Shape bgLine;

    /// <summary>Line behind the locked items.</summary>
    readonly Shape bgLine2;

    float bgLine2Offset;

    public SelectTeamScrollRect(Place place)
        : base(place)
    {
        context = new ScrollViewCellContext
        {
            OnPressedCell = cell => SelectCellByIndex(cell.ItemIndex, audio: true, PressedCellScrollSeconds),
            OnSwitchedFocusCell = SwitchedFocusCell,
        };
        bgLine = Add(new Shape(LinePlace(0, 0), Colour.White.ScaleAlpha(.6f)));
        bgLine2 = Add(new Shape(LinePlace(0, 0), Colour.White.ScaleAlpha(.15f)));
        scrollPositionController = Add(new SnapScroller(Place.Fill(), CellWidth));
        list = scrollPositionController.Add(
            new CellList<ScrollViewCellData, ScrollViewCellContext>(
                Place.Fill(),
                () => new SelectTeamScrollCell(Place.Centre(0, 0, CellWidth, CellWidth)),
                cellSpacing: 1f / SelectTeamScrollCell.CellsPerView
            )
            {
                Context = context,
            }
        );
        scrollPositionController.Moved += list.MoveTo;
        scrollPositionController.Moved += UpdateBgLine;
        scrollPositionController.Moved += UpdateBgLine2;
        scrollPositionController.Settled += CellSelected;
    }

    public BaseScrollRectWindow? Host { get; set; }

    public bool CanPlayerScroll
    {
        get => scrollPositionController.CanPlayerScroll;
        set => scrollPositionController.CanPlayerScroll = value;
    }

    /// <summary>
    /// Id of the team, practice or reward at which the list has stopped or will stop, or -1 in an empty list.
    /// </summary>
    public int SelectedTeamID => list.Items.ElementAtOrDefault(scrollPositionController.TargetIndex)?.teamId ?? -1;

    public int SelectedIndex => context.SelectedIndex;

    public IEnumerable<SelectTeamScrollCell> CellList => list.Cells.Cast<SelectTeamScrollCell>();

    /// <summary>Returns the cell that shows an item, or null while the item is out of view.</summary>
    public SelectTeamScrollCell? FindCell(int index) => CellList.FirstOrDefault(cell => cell.ItemIndex == index);

    /// <param name="lockedIdx">Index of the first locked item. From there on, the line behind the items is fainter.</param>
    public void UpdateData(IReadOnlyList<ScrollViewCellData> data, int lockedIdx, bool first)
    {
        list.SetItems(data);
        scrollPositionController.Count = data.Count;
        if (first)
        {
            scrollPositionController.ScrollTo(0, seconds: 0);
        }
        if (context.SelectedIndex >= data.Count)
        {
            context.SelectedIndex = 0;
        }
        NotifyHost(context.SelectedIndex);

        int lastOpen = Math.Max(0, lockedIdx - 1);
        bgLine2Offset = CellWidth * lastOpen;
        bgLine.Place = LinePlace(0, bgLine2Offset);
        bgLine2.Place = LinePlace(bgLine2Offset, CellWidth * Math.Max(0, data.Count - 1 - lastOpen));
        UpdateBgLine(scrollPositionController.ScrollPositionInItems);
        UpdateBgLine2(scrollPositionController.ScrollPositionInItems);
    }

    public void SelectCellByIndex(int index, bool audio, float time)
    {
        if (audio)
        {
            AudioManager.PlayClick();
        }
        context.SelectedIndex = Clamp(index);
        scrollPositionController.ScrollTo(index, time);
        list.RefreshVisibleCells();
    }

    static Place LinePlace(float x, float width) => Place.Centre(x, 0, width, 8) with { Pivot = new(0, .5f) };

    void UpdateBgLine(float position) => bgLine.MoveTo(-CellWidth * position);

    void UpdateBgLine2(float position) => bgLine2.MoveTo(bgLine2Offset - CellWidth * position);

    void CellSelected(int cellIndex)
    {
        context.SelectedIndex = Clamp(cellIndex);
        list.RefreshVisibleCells();
        if (
            list.Items.ElementAtOrDefault(SelectedIndex) is
            { title: not "", desc: not "", practiceImage: not null } item
        )
        {
            Host?.SetDescriptionText(item.title, item.desc, item.practiceImage, FindCell(SelectedIndex));
        }
    }

    void SwitchedFocusCell(SelectTeamScrollCell cell) => NotifyHost(cell.ItemIndex);

    void NotifyHost(int index)
    {
        if (list.Items.Count > 0)
        {
            Host?.SelectItemById(list.Items[Clamp(index)].teamId, force: false);
        }
    }

    int Clamp(int index) => Math.Clamp(index, 0, Math.Max(0, list.Items.Count - 1));
}
