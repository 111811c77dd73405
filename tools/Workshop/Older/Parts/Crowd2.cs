using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Crowd of motionless particles, one for each seat in a container.</summary>
public sealed class Crowd2 : Component
{
    const float SpectatorLifetimeSeconds = 1000;
    const float SpectatorSize = 10;

    /// <summary>Object whose children are the seats.</summary>
    public Transform? crowdMeshContainer;

    ParticleSystem? _p;

    protected override void OnWake() => _p = Get<ParticleSystem>();

    protected override void OnStart()
    {
        if (_p == null || crowdMeshContainer == null)
        {
            return;
        }
        _p.MaxParticles = crowdMeshContainer.Children.Count;
        _p.LifetimeSeconds = SpectatorLifetimeSeconds;
        _p.Duration = SpectatorLifetimeSeconds;
        _p.TextureCycles = SpectatorLifetimeSeconds;
        foreach (var place in crowdMeshContainer.Children)
        {
            if (place.Object.Get<BoxCollider>() is { } box)
            {
                _p.Emit(place.ToWorld(box.Center), Vector3.Zero, SpectatorSize);
            }
        }
        _p.Play();
    }
}
