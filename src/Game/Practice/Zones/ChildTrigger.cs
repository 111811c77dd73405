namespace Strikora.Practice;

/// <summary>A further trigger of the zone that it hangs in.</summary>
public sealed class ChildTrigger : Component, ITriggerListener
{
    public void OnTriggerEnter(Collider own, Collider other) =>
        Object.GetInParents<PratciseCheckpoint>()?.OnChildTriggerEnter(other);

    public void OnTriggerExit(Collider own, Collider other) =>
        Object.GetInParents<PratciseCheckpoint>()?.OnChildTriggerExit(other);
}
