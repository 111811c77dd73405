namespace Strikora.Progression;

/// <summary>The skill that a career level trains.</summary>
public enum BasicsPracticeType
{
    Unknown = 0,
    Movement = 1,
    Pass = 2,
    Shoot = 3,
    Kick = 4,
    Defend = 5,
    Trick = 6,
    Special = 7,
}
