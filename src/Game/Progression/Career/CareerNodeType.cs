namespace Strikora.Progression;

public enum CareerNodeType
{
    Unknown = 0,

    /// <summary>A node that only shows information.</summary>
    Info = 1,
    Interactive = 2,
    Pratcise = 3,

    /// <summary>A trophy to claim.</summary>
    Reward = 4,
    Special = 5,
}
