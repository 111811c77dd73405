namespace Engine.Physics;

/// <summary>Receives a callback when solid colliders begin to touch.</summary>
public interface IContactListener
{
    void OnContact(in Contact contact);
}

/// <summary>A new contact, seen from the listener's collider.</summary>
/// <param name="Normal">Out of the other, towards the own collider.</param>
/// <param name="Velocity">Of the own relative to the other one, before they bounced.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 Velocity);
