using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Background that tells its parent when it is clicked.</summary>
public sealed class BgClick : Component
{
    public required Element clickArea;
    IBgClickClient? _parent;

    public void SetParent(IBgClickClient p) => _parent = p;

    protected override void OnWake() => clickArea.PointerEvents.Clicked += () => _parent?.BgClicked();
}
