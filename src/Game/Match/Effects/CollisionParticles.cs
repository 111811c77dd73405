using Engine.Drawing;

namespace Strikora.Match;

/// <summary>A burst where something hits: the ball, a level's zones and toys, the frame of the goal.</summary>
public sealed class CollisionParticles : Component, IContactListener
{
    static readonly LayerMask hit = LayerMask.Of(Layers.Ball, Layers.Checkpoint, Layers.Fluff, Layers.GoalFrame);

    public required ParticleSystem ps;

    public void OnContact(in Contact contact)
    {
        if (hit.Has(contact.Other.Object.Layer))
        {
            ps.Transform.Position = contact.Point;
            ps.Play();
        }
    }
}
