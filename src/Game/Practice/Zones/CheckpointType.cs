namespace Strikora.Practice;

/// <summary>What a zone stands for.</summary>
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
