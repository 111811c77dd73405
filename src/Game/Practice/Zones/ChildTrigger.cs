namespace Strikora.Practice;

/// <summary>An additional trigger of the zone that contains it.</summary>
public sealed class ChildTrigger : Component, ITriggerListener
{
    public void OnTriggerEnter(Collider own, Collider other) =>
        Object.GetInParents<PratciseCheckpoint>()?.OnChildTriggerEnter(other);

    public void OnTriggerExit(Collider own, Collider other) =>
        Object.GetInParents<PratciseCheckpoint>()?.OnChildTriggerExit(other);
}
