using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>A button that shows one of two texts.</summary>
sealed class TwoValueTextToggle
{
    public required Label value0;
    public required Label value1;

    bool firstValue = true;
    Action? toggleCallback;

    public int Value => firstValue ? 0 : 1;

    public void SetToggleCallback(Action callback) => toggleCallback = callback;

    public void ToggleClicked() => SetToggle(!firstValue);

    public void SetToggle(bool nation)
    {
        firstValue = nation;
        value0.Shown = firstValue;
        value1.Shown = !firstValue;
        toggleCallback?.Invoke();
    }
}
