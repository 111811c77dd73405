namespace Strikora.Workshop;

/// <summary>Whether a <see cref="DebugAnimatorParam"/> is shown as a number or as yes or no.</summary>
public enum DebugAnimatorParamType
{
    None = 0,
    Float = 1,
    Bool = 2,
}
