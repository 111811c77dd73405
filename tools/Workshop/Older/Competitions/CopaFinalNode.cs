using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Node on the Copa's map that leads to the matches. It shows the number of stars won, and a padlock until there are enough
/// stars.
/// </summary>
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
