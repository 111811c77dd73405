namespace Engine.Physics;

/// <summary>Receives a callback when solid colliders begin to touch.</summary>
public interface IContactListener
{
    void OnContact(in Contact contact);
}

/// <summary>A new contact between two solid colliders, the first of which is the listener's own.</summary>
/// <param name="Normal">Direction from the other collider to the listener's.</param>
/// <param name="RelativeVelocity">
/// Velocity of the listener's collider relative to the other one, before the two bounced.
/// </param>
public readonly record struct Contact(
    Collider OwnCollider,
    Collider Other,
    Vector3 Point,
    Vector3 Normal,
    Vector3 RelativeVelocity
);
