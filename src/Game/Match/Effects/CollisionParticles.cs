using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Plays a burst of particles where the ball or an obstacle hits a goal frame.</summary>
public sealed class CollisionParticles : Component, IContactListener
{
    static readonly LayerMask collisionLayers = LayerMask.FromLayers(
        Layers.Ball,
        Layers.Checkpoint,
        Layers.Fluff,
        Layers.GoalFrame
    );

    public required ParticleSystem ps;

    public void OnContact(in Contact contact)
    {
        if (collisionLayers.Has(contact.Other.Object.Layer))
        {
            ps.Transform.Position = contact.Point;
            ps.Play();
        }
    }
}
