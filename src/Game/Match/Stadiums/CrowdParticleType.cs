namespace Strikora.Match;

/// <summary>The kinds of particle effect in the stands. Konfety is confetti.</summary>
public enum CrowdParticleType
{
    Smoke = 0,
    Konfety = 1,
    Flash = 2,
}
