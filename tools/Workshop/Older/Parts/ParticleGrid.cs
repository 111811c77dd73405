using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Emits single particles at given points.</summary>
public sealed class ParticleGrid : Component
{
    public ParticleSystem? ps;

    public void PlayParticles(Vector3 pos, Vector2 size)
    {
        Transform.Position = pos;
        ps.IfAlive()?.Emit(pos, Vector3.Zero, 1);
    }
}
