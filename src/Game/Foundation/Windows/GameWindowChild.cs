using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>
/// A widget that is enabled and disabled together with its window. Its element is shown and hidden at the same time.
/// </summary>
public class GameWindowChild : Component
{
    public Element? element;

    protected override void OnEnabled() => element?.Shown = true;

    protected override void OnDisabled() => element?.Shown = false;
}
