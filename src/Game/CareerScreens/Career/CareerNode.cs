using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>A node of the career map: a drill, a match, a trophy, a special level or the choice of the club.</summary>
public sealed class CareerNode : MapNode
{
    public CareerNode(Vector2 centre, CareerDefinition definition)
        : base(centre, Colours.Career)
    {
        Id = definition.Id;
        Definition = definition;
        (Shape, Icon, Colour) = AppearanceOf(definition);
    }

    public CareerDefinition Definition { get; }
    public CareerNodeType Type => Definition.Type;

    public static NodeState StateOf(CareerProgressNode? progress) =>
        progress is not { Open: true } ? NodeState.Locked
        : progress.Completed ? NodeState.Done
        : NodeState.Open;

    public void UpgradeProgress(NodeState state)
    {
        State = state;
        HasAttentionBadge = state == NodeState.Open && Shape == NodeShape.Diamond;
    }

    public void UpdateLabel() =>
        Text = Shape == NodeShape.Diamond ? Definition.LocalizedTitle : Definition.LocalizedLabel;

    static (NodeShape, string, Colour) AppearanceOf(CareerDefinition definition) =>
        definition.Type switch
        {
            CareerNodeType.Reward => (NodeShape.Diamond, "trophy", Colours.Copa),
            CareerNodeType.Special => (NodeShape.Diamond, "star", Colours.Euro),
            CareerNodeType.Interactive => (NodeShape.Disc, "shirt", Colours.Career),
            _ when CareerLevelStarter.MatchOf(definition) != null => (NodeShape.Disc, "whistle", Colours.QuickMatch),
            _ => (NodeShape.Disc, "", Colours.Career),
        };
}
