using Engine.Drawing;

namespace Strikora.Match;

/// <summary>A burst where something hits: the ball, a level's zones and toys, the frame of the goal.</summary>
public sealed class CollisionParticles : Component, IContactListener
{
    static readonly LayerMask hit = LayerMask.Of(Layers.Ball, Layers.Checkpoint, Layers.Fluff, Layers.GoalFrame);

    public required ParticleSystem ps;

    public void OnContact(in Contact contact)
    {
        if (ps.Alive() is not { } burst || !hit.Has(contact.Other.Object.Layer))
        {
            return;
        }
        burst.Transform.Position = contact.Point;
        burst.Play();
    }
}
