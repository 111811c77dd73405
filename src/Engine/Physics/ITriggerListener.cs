namespace Engine.Physics;

/// <summary>
/// Receives callbacks when a collider enters or leaves a trigger. The components on both colliders' objects and on their
/// bodies' objects are called after the physics step, in the order in which the colliders met. Disabling a collider inside a
/// trigger causes no exit event, but enabling it causes an enter event.
/// </summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider own, Collider other) { }
    void OnTriggerExit(Collider own, Collider other) { }

    /// <summary>Called in each step after the enter event, as long as the two overlap.</summary>
    void OnTriggerStay(Collider own, Collider other) { }
}
