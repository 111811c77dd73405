using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>A widget that is switched on and off with its window, and what it shows with it.</summary>
public class GameWindowChild : Component
{
    public Element? element;

    protected override void OnEnabled() => element?.Shown = true;

    protected override void OnDisabled() => element?.Shown = false;
}
