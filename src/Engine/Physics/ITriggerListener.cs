namespace Engine.Physics;

/// <summary>
/// Hears when colliders enter and leave each other, one of them being a trigger. Components on the collider's own object
/// and on that of its body are told, after the physics step, in the order in which things met.
/// Switching off raises no exit, switching on inside raises an enter.
/// </summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider own, Collider other) { }
    void OnTriggerExit(Collider own, Collider other) { }

    /// <summary>In every step after the one of the enter, while they overlap.</summary>
    void OnTriggerStay(Collider own, Collider other) { }
}
