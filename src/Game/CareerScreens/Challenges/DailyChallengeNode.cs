using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.CareerScreens;

/// <summary>A round of the cycle on the map: its number while locked, the ball while open, its points once won.</summary>
public sealed class DailyChallengeNode : MapNode
{
    const float HintEvery = 6.5f;
    const float HintTime = .8f;

    readonly Label numPoints;
    readonly Label nodeNum;
    readonly Shape done;
    readonly Shape repeatable;
    float repeatAnimTimer;

    public DailyChallengeNode(Place place, int num)
        : base(default, Colours.Daily)
    {
        Place = place;
        numPoints = this.AddLabel(Place.Middle(0, 0, 110, 56), TextStyle.Number, TextAlign.Centre);
        nodeNum = this.AddLabel(
            Place.Middle(0, 24, 60, 32),
            TextStyle.SmallNumber,
            TextAlign.Centre,
            Colours.LockedIcon
        );
        nodeNum.Text = $"{num}";
        done = AddCorner(Colours.Done, "check");
        repeatable = AddCorner(Colours.Active, "repeat");
    }

    protected override float Diameter =>
        State switch
        {
            NodeState.Locked => 120,
            NodeState.Done => 136,
            _ => 160,
        };

    /// <param name="locked">Shows it locked although it is open: the link to it has yet to grow.</param>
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
        repeatable.Shown = State == NodeState.Done && !hasFullMarks;
    }

    protected override void DrawFace(Brush brush, Vector2 middle)
    {
        if (State == NodeState.Locked)
        {
            brush.Icon("lock", Area.Around(middle, 42, 42).Move(0, -16), Colours.LockedIcon);
        }
        else if (State == NodeState.Open)
        {
            base.DrawFace(brush, middle);
        }
    }

    /// <summary>Now and then the mark of a round that can still be improved swings.</summary>
    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        repeatAnimTimer = (repeatAnimTimer + seconds) % HintEvery;
        float share = Maths.Clamp01((repeatAnimTimer - HintEvery + HintTime) / HintTime);
        repeatable.Turn = 360 * Tween.Eased(share);
        repeatable.Zoom = new(1 + .25f * MathF.Abs(MathF.Sin(share * MathF.Tau)));
    }

    Shape AddCorner(Colour colour, string icon)
    {
        var disc = Add(new Shape(Place.Middle(52, -52, 52, 52), Colour.White, 26));
        disc.Add(new Shape(Place.Fill(4, 4, 4, 4), colour, 22));
        disc.Add(new Image(Place.Middle(0, 0, 30, 30), icon));
        return disc;
    }
}
