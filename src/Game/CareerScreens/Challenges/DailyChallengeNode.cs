using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>
/// A round of the daily challenges on the map. It shows its number while locked, a ball while open, and the points once
/// won.
/// </summary>
public sealed class DailyChallengeNode : DailyChallengeBaseNode
{
    readonly Label numPoints;
    readonly Label nodeNum;
    readonly Shape done;

    public DailyChallengeNode(Place place, int num)
        : base(place, Colours.DailyChallenge)
    {
        numPoints = this.AddLabel(Place.Centre(0, 0, 110, 56), TextStyle.Number, TextAlign.Centre);
        nodeNum = this.AddLabel(
            Place.Centre(0, 24, 60, 32),
            TextStyle.SmallNumber,
            TextAlign.Centre,
            Colours.LockedIcon
        );
        nodeNum.Text = $"{num}";
        done = AddCornerIcon(Colours.Done, "check");
    }

    protected override float Diameter =>
        State switch
        {
            NodeState.Locked => 120,
            NodeState.Done => 136,
            _ => 160,
        };

    /// <param name="locked">Whether an open round still looks locked, until the link to it has been animated.</param>
    public void Setup(DailyChallengeCycleItem item, bool doubleRewards, bool locked)
    {
        State =
            locked || !item.Open ? NodeState.Locked
            : item.Completed ? NodeState.Done
            : NodeState.Open;
        bool hasFullMarks =
            Database.DailyChallenges.GetLevelDataById(item.LevelId) is { NumRanks: > 0 } level
            && item.MaxScore
                >= BaseChallengeDefinition.GetRankScore(level, level.NumRanks - 1) * (doubleRewards ? 2 : 1);
        numPoints.Text = $"{item.MaxScore}";
        numPoints.Shown = State == NodeState.Done;
        nodeNum.Shown = State == NodeState.Locked;
        done.Shown = State == NodeState.Done && hasFullMarks;
        IsRepeatable = State == NodeState.Done && !hasFullMarks;
    }

    protected override void DrawSymbol(Brush brush, Vector2 middle)
    {
        if (State == NodeState.Locked)
        {
            brush.Icon("lock", Rect.CentredAt(middle, 42, 42).Move(0, -16), Colours.LockedIcon);
        }
        else if (State == NodeState.Open)
        {
            base.DrawSymbol(brush, middle);
        }
    }
}
