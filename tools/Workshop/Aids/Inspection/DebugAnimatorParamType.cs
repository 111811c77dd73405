namespace Strikora.Workshop;

/// <summary>How a <see cref="DebugAnimatorParam"/> is written.</summary>
public enum DebugAnimatorParamType
{
    None = 0,
    Float = 1,
    Bool = 2,
}
