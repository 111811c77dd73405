using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layout of five streams of opponents, who run from tunnel to tunnel across the path to the finish.</summary>
static class InvadersLayout
{
    const float PathHalfWidth = 34;

    /// <summary>
    /// The z coordinate of the tunnels' mouths. If it were smaller, the near tunnels would hide players at the edge of the
    /// path.
    /// </summary>
    const float TunnelZ = PathHalfWidth + 8;

    /// <summary>The z coordinate at which a stream begins or ends, hidden in a tunnel.</summary>
    const float InvaderStreamEndZ = TunnelZ + 3;

    /// <summary>Distance in units by which opponents run past their destination before they stand still.</summary>
    const float StoppingDistance = 1.4f;
    const float InvaderZoneSize = 4;

    static readonly float[] invaderStreamPositionsX = [-42, -16, 10, 36, 60];

    static readonly Template marker = new(
        "Invader zone",
        root => root.AddZone(Invaders.InvaderZoneCode, 0, 0, InvaderZoneSize, InvaderZoneSize).MakeRed()
    );

    public static void Build(SceneObject root)
    {
        // These zones prevent the player from running around the streams.
        root.AddZone(Invaders.InvaderZoneCode, 0, PathHalfWidth, 2 * PitchDimensions.HalfLength, 3).MakeRed();
        root.AddZone(Invaders.InvaderZoneCode, 0, -PathHalfWidth, 2 * PitchDimensions.HalfLength, 3).MakeRed();
        foreach (float x in invaderStreamPositionsX)
        {
            root.AddProp("tunnel", new(x, 0, TunnelZ), yaw: 180);
            root.AddProp("tunnel", new(x, 0, -TunnelZ));
        }
        root.Add(
            new Invaders
            {
                startPos = root.AddSpot(-80, 0),
                checkpointPrefab = marker,
                finishCheckpoint = root.AddFinishLine(Invaders.FinishZoneCode, 82, 0, 2 * PathHalfWidth - 4),
                spawnPointPos =
                [
                    .. invaderStreamPositionsX.Select((x, i) => root.AddSpot(x, Side(i) * InvaderStreamEndZ)),
                ],
                directionPos =
                [
                    .. invaderStreamPositionsX.Select(
                        (x, i) => root.AddSpot(x, -Side(i) * (InvaderStreamEndZ - StoppingDistance))
                    ),
                ],
                arrows = [root.AddArrow(-68, 0), root.AddArrow(-56, 0)],
            }
        );
    }

    static int Side(int stream) => stream % 2 == 0 ? 1 : -1;
}
