namespace Strikora.Workshop;

/// <summary>
/// The distance to a goal from every point of the pitch, along paths around the red zones that don't move.
/// </summary>
sealed class CourseMap
{
    const int CellsAlongPitch = 201;
    const int CellsAcrossPitch = 101;

    /// <summary>Cost of a step through a red zone. Any other step costs 1.</summary>
    const float RedZoneCost = 12;

    readonly float[,] distances = new float[CellsAlongPitch, CellsAcrossPitch];

    public CourseMap(PratciseCheckpoint[] redZones, float minZoneDistance, Vector3 goal, float goalHalfWidth)
    {
        var costs = new float[CellsAlongPitch, CellsAcrossPitch];
        var open = new PriorityQueue<(int X, int Z), float>();
        for (int x = 0; x < CellsAlongPitch; x++)
        {
            var near = Array.FindAll(
                redZones,
                zone => MathF.Abs(zone.Position.X - GetCellPosition(x, 0).X) < zone.box.Size.X / 2 + minZoneDistance
            );
            for (int z = 0; z < CellsAcrossPitch; z++)
            {
                var off = Vector3.Abs(GetCellPosition(x, z) - goal);
                bool isGoal = off.X <= 1 && off.Z <= goalHalfWidth;
                costs[x, z] = Array.Exists(near, zone => DistanceToZone(zone, GetCellPosition(x, z)) < minZoneDistance)
                    ? RedZoneCost
                    : 1;
                distances[x, z] = isGoal ? 0 : float.MaxValue;
                if (isGoal)
                {
                    open.Enqueue((x, z), 0);
                }
            }
        }
        while (open.TryDequeue(out var cell, out float distance))
        {
            for (int x = Math.Max(0, cell.X - 1); x <= Math.Min(CellsAlongPitch - 1, cell.X + 1); x++)
            {
                for (int z = Math.Max(0, cell.Z - 1); z <= Math.Min(CellsAcrossPitch - 1, cell.Z + 1); z++)
                {
                    float farther = distance + costs[x, z] * (x != cell.X && z != cell.Z ? 1.41f : 1);
                    if (farther < distances[x, z])
                    {
                        distances[x, z] = farther;
                        open.Enqueue((x, z), farther);
                    }
                }
            }
        }
    }

    /// <summary>Returns the distance in units from a position to the edge of a zone, and 0 inside the zone.</summary>
    public static float DistanceToZone(PratciseCheckpoint zone, Vector3 position)
    {
        var local = Vector3.Transform((position - zone.Position).Flat(), Quaternion.Conjugate(zone.Transform.Rotation));
        return Vector3.Max(Vector3.Abs(local) - zone.box.Size / 2, Vector3.Zero).Length();
    }

    public float DistanceToGoal(Vector3 position) =>
        distances[
            Math.Clamp((int)MathF.Round(position.X) + CellsAlongPitch / 2, 0, CellsAlongPitch - 1),
            Math.Clamp((int)MathF.Round(position.Z) + CellsAcrossPitch / 2, 0, CellsAcrossPitch - 1)
        ];

    static Vector3 GetCellPosition(int x, int z) => new(x - CellsAlongPitch / 2, 0, z - CellsAcrossPitch / 2);
}
