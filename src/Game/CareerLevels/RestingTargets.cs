namespace Strikora.CareerLevels;

/// <summary>Zones in which a ball has to come to rest: one for each objective, and only that one is there.</summary>
public sealed class RestingTargets
{
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>The sparks of a success hang in it; it follows the zone in use.</summary>
    public required Transform sparksParent;

    int current;

    public PratciseCheckpoint Current => checkpoints[current];

    /// <summary>The ball has entered the zone in this attempt.</summary>
    public bool HoldsBall { get; private set; }

    public void Open(int objective, float z)
    {
        current = Math.Min(objective, checkpoints.Length - 1);
        HoldsBall = false;
        foreach (var zone in checkpoints)
        {
            zone.Object.SetActive(zone == Current);
        }
        Current.Transform.Position = Current.Position with { Z = z };
        Current.WhiteColors();
        sparksParent.Position = Current.Position;
    }

    public void Enter()
    {
        HoldsBall = true;
        Current.GreenColors();
    }
}
