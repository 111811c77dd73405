namespace Strikora.Progression;

/// <summary>A kit's colour group. Two kits of the same group clash.</summary>
public enum TeamJerseyType
{
    Dark = 0,
    Light = 1,
}
