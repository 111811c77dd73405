using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>
/// The special match in the centre of the map. It opens if the player leads the ladder after winning all rounds.
/// </summary>
public sealed class DailyChallengeSpecialNode : DailyChallengeBaseNode
{
    readonly Label unlockInfo;

    public DailyChallengeSpecialNode(Place place)
        : base(place, Colours.Shop)
    {
        Shape = NodeShape.Diamond;
        unlockInfo = this.AddLabel(
            Place.Centre(0, 132, 300, 72),
            TextStyle.SmallRow,
            TextAlign.Centre,
            Colours.Reward,
            lines: 2
        );
    }

    protected override float Diameter => State == NodeState.Locked ? 160 : 190;

    /// <param name="modesComplete">Whether every round has been won.</param>
    /// <param name="forceClose">Whether to show the match as locked even if it is open.</param>
    public void Setup(DailyChallengeCycleItem? item, bool modesComplete, bool forceClose)
    {
        bool isOpen = item is { Open: true } && !forceClose;
        State =
            !isOpen ? NodeState.Locked
            : item!.Completed ? NodeState.Done
            : NodeState.Open;
        Icon = isOpen ? Database.DailyChallenges.GetSpecialModeById(item!.LevelId)?.Icon ?? "star" : "lock";
        HasAttentionBadge = isOpen && !item!.Seen;
        IsRepeatable = State == NodeState.Done;
        unlockInfo.Shown = !isOpen && modesComplete;
        UpdateUnlockText();
    }

    public void UpdateUnlockText() =>
        unlockInfo.Text = Loc.GetFormatted(
            "challenge_unlock_firstplace",
            Utils.WhiteBold(Loc.Get("challenge_unlock_firstplace_param"))
        );
}
