using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Background that tells its parent when it is clicked.</summary>
public sealed class BgClick : Component
{
    public required Element area;
    IBgClickClient? _parent;

    public void SetParent(IBgClickClient p) => _parent = p;

    protected override void OnWake() => area.Touch.Clicked += () => _parent?.BgClicked();
}
