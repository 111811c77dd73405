using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>One row of a <see cref="DebugAnimator"/>.</summary>
sealed record DebugAnimatorValue(DebugAnimatorParam Param, DebugAnimatorParamType Type)
{
    public Label? Value { get; private set; }

    public void SetValue(Label value) => Value = value;
}
