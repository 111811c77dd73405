namespace Strikora.Match;

/// <summary>Konfety is confetti.</summary>
public enum CrowdParticleType
{
    Smoke = 0,
    Konfety = 1,
    Flash = 2,
}
