namespace Strikora.Foundation;

/// <summary>Two kits of one kind would clash.</summary>
public enum TeamJerseyType
{
    Dark = 0,
    Light = 1,
}
