namespace Strikora.Practice;

/// <summary>The kind of object that a zone belongs to.</summary>
public enum CheckpointType
{
    None = 0,
    Minigoal = 1,
    Gate = 2,
    Coin = 3,
    Cone = 4,

    /// <summary>Panák: a training dummy.</summary>
    Panak = 5,
}
