using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>One row of the panel that a <see cref="DebugAnimator"/> fills.</summary>
sealed record DebugAnimatorValue(DebugAnimatorParam Param, DebugAnimatorParamType Type)
{
    public Label? Value { get; private set; }

    public void SetValue(Label value) => Value = value;
}
