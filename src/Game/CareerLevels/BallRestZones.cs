namespace Strikora.CareerLevels;

/// <summary>
/// Zones in which the ball has to come to rest. There is one for each objective, and only the current one is shown.
/// </summary>
public sealed class BallRestZones
{
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>Parent of the positions at which sparks rise after a success. It moves to the current zone.</summary>
    public required Transform sparksParent;

    int current;

    public PratciseCheckpoint CurrentZone => checkpoints[current];

    public bool HasBallEnteredZone { get; private set; }

    public void ShowZone(int objective, float z)
    {
        current = Math.Min(objective, checkpoints.Length - 1);
        HasBallEnteredZone = false;
        foreach (var zone in checkpoints)
        {
            zone.Object.SetActive(zone == CurrentZone);
        }
        CurrentZone.Transform.Position = CurrentZone.Position with { Z = z };
        CurrentZone.WhiteColors();
        sparksParent.Position = CurrentZone.Position;
    }

    public void OnBallEnteredZone()
    {
        HasBallEnteredZone = true;
        CurrentZone.GreenColors();
    }
}
