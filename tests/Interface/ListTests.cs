using Engine.Interface;

namespace Strikora.Tests.Interface;

public class ListTests : ScreenTest
{
    sealed class Cell : ListCell<string, List<string>>
    {
        public Cell()
            : base(Place.Centre(0, 0, 180, 100)) { }

        public string ShownItem = "";
        public float ShownPosition;
        List<string> log = [];

        public override void SetContext(List<string> context) => log = context;

        public override void UpdateContent(string itemData) => log.Add(ShownItem = itemData);

        public override void UpdatePosition(float position) => ShownPosition = position;
    }

    readonly List<string> updates = [];
    readonly SnapScroller scroller;
    readonly CellList<string, List<string>> list;
    readonly List<int> itemsWhereListStopped = [];

    /// <summary>Creates a list of a hundred items, four of which fit the view.</summary>
    public ListTests()
    {
        scroller = canvas.Add(new SnapScroller(Place.TopLeft(0, 0, 800, 200), 200) { Count = 100 });
        list = scroller.Add(
            new CellList<string, List<string>>(Place.Fill(), () => new Cell(), .25f) { Context = updates }
        );
        list.SetItems([.. Enumerable.Range(0, 100).Select(i => $"{i}")]);
        scroller.Moved += list.MoveTo;
        scroller.Settled += itemsWhereListStopped.Add;
    }

    IEnumerable<(string, float)> VisibleCells =>
        list
            .Cells.Cast<Cell>()
            .Where(c => c.Shown)
            .OrderBy(c => c.ShownPosition)
            .Select(c => (c.ShownItem, c.ShownPosition));

    [Fact]
    public void A_few_cells_show_any_number_of_items()
    {
        Assert.Equal([("0", .5f), ("1", .75f), ("2", 1f)], VisibleCells);
        scroller.ScrollTo(50, .4f);
        RunFrames(40);
        Assert.Equal([("48", 0f), ("49", .25f), ("50", .5f), ("51", .75f), ("52", 1f)], VisibleCells);
        Assert.True(list.Cells.Count <= 6);
        updates.Clear();
        scroller.ScrollTo(51, .4f);
        RunFrames(40);
        Assert.Equal(["53"], updates); // only one cell has changed its item
        Assert.Equal([50, 51], itemsWhereListStopped);
        scroller.ScrollTo(999, 0);
        Assert.Equal((99f, "99"), (scroller.ScrollPositionInItems, VisibleCells.Last().Item1));
        list.SetItems(["only"]);
        scroller.Count = 1;
        Assert.Equal([("only", .5f)], VisibleCells);
    }

    [Fact]
    public void A_dragged_list_stops_at_an_item_and_returns_from_beyond_its_ends()
    {
        Drag((300, 50), (260, 50), (240, 50));
        RunFrames(60);
        Assert.Equal(scroller.ScrollPositionInItems, MathF.Round(scroller.ScrollPositionInItems));
        Assert.True(scroller.ScrollPositionInItems >= 1);
        scroller.ScrollTo(0, 0);
        itemsWhereListStopped.Clear();
        player.Touch(new(100, 50));
        RunFrames();
        player.Touch(new(390, 50));
        RunFrames(5);
        Assert.InRange(scroller.ScrollPositionInItems, -.99f, -.1f);
        player.Lift();
        RunFrames(60);
        Assert.Equal(0, scroller.ScrollPositionInItems);
        Assert.Equal([0], itemsWhereListStopped);
    }
}
