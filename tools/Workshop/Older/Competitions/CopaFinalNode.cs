using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>The first gate of the Copa: the stars won out of all, and a padlock until they are enough.</summary>
sealed class CopaFinalNode : MapNode
{
    public CopaFinalNode(Vector2 middle)
        : base(middle, Colours.Copa) => Icon = "star";

    public void Setup(CupProgress progress)
    {
        Text = $"{Math.Min(progress.TotalStars, progress.MaxStars)}<b>/{progress.MaxStars}</b>";
        State =
            !progress.CanQualify ? NodeState.Locked
            : progress.IsQualified ? NodeState.Done
            : NodeState.Open;
    }
}
