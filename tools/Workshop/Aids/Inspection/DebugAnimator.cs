using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// A panel with the values of one player's controller. Z switches to the player whom the user controls now.
/// </summary>
sealed class DebugAnimator : Component
{
    const float RowHeight = 32;
    const float LabelWidth = 220;
    const float ValueWidth = 110;

    public required Element valuesParent;
    public required DebugAnimatorValue[] values;
    public float padding = 5;
    public NewPlayerController? inspectedController;

    NewPlayerController? _currentC;
    Label? header;

    protected override void OnStart()
    {
        float y = padding;
        header = valuesParent.AddLabel(Place.TopRow(y, padding, padding, RowHeight), TextStyle.SmallRow);
        foreach (var value in values)
        {
            y += RowHeight + padding;
            var name = valuesParent.AddLabel(Place.TopLeft(padding, y, LabelWidth, RowHeight), TextStyle.Caption);
            name.Text = value.Param.ToString();
            var text = valuesParent.AddLabel(
                Place.TopLeft(LabelWidth, y, ValueWidth, RowHeight),
                TextStyle.Caption,
                TextAlign.Right
            );
            text.Text = value.Type == DebugAnimatorParamType.Bool ? "no" : "0.00";
            value.SetValue(text);
        }
        valuesParent.Place = valuesParent.Place with
        {
            Size = new(LabelWidth + ValueWidth + padding, y + RowHeight + padding),
        };
        Inspect(inspectedController);
    }

    protected override void OnEnabled() => Game.PlayerSwitched += PlayerSwitched;

    protected override void OnDisabled() => Game.PlayerSwitched -= PlayerSwitched;

    void PlayerSwitched(BallOwner player)
    {
        _currentC = player.Controller as NewPlayerController ?? _currentC;
        Inspect(inspectedController.IfAlive() ?? _currentC);
    }

    void Inspect(NewPlayerController? controller)
    {
        inspectedController = controller;
        header?.Text = controller?.Object.Name ?? "None";
    }

    protected override void OnUpdate()
    {
        if (inspectedController.IfAlive() is null)
        {
            return;
        }
        if (Input.Pressed(Key.Z))
        {
            Inspect(_currentC ?? inspectedController);
        }
        foreach (var value in values)
        {
            inspectedController!.UpdateDebugParam(value.Param, value.Type, value.Value!);
        }
    }
}
