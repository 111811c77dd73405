using Strikora.CareerLevels;

namespace Strikora.Content;

/// <summary>
/// Layouts of three runs along the pitch: a slalom, a narrow lane with oncoming opponents, and a wide lane with
/// patrolling guards.
/// </summary>
static class MovementCareerLayouts
{
    const float GuardZone = 8;

    /// <summary>
    /// The red zone around an oncoming opponent. It rotates with the opponent, so its length lies across the lane.
    /// </summary>
    static readonly Template invaderZone = new(
        "Invader's zone",
        root => root.AddZone(GuardedLane.RedZone, 0, 0, length: 9, width: 6).Red()
    );

    public static void ZoneChain(SceneObject root)
    {
        const int Zones = 6;
        const float First = -44;
        const float Gap = 20;
        root.Add(
            new MovementCareer1
            {
                startPosition = root.AddSpot(First - Gap, 0),
                checkpoints =
                [
                    .. Enumerable
                        .Range(0, Zones)
                        .Select(i => root.AddZone(i, First + i * Gap, 0, 12, 12).Labelled($"{i + 1}")),
                ],
                sparks = root.AddSparks(First + (Zones - 1) * Gap),
            }
        );
    }

    /// <summary>The lane is so narrow that opponents reach its borders, so no straight line along it is safe.</summary>
    public static void Invaders(SceneObject root)
    {
        const float HalfWidth = 16;
        const float Start = -50;
        const float Finish = 62;
        root.AddBorders(GuardedLane.RedZone, -Sheet.HalfLength, Finish + 4, HalfWidth);
        root.Add(
            new MovementCareer2
            {
                startPosition = root.AddSpot(Start, 0),
                finishCheckpoint = root.AddFinishLine(GuardedLane.FinishZone, Finish - 4, 0, 2 * HalfWidth),
                checkpointPrefab = invaderZone,
                arrows = [root.AddArrow(Start + 12, 0)],
                sparks = root.AddSparks(Finish),
            }
        );
    }

    public static void Patrols(SceneObject root)
    {
        const float HalfWidth = MovementCareer3.PatrolReach + GuardZone / 2;
        const float Start = -62;
        const float Finish = 62;
        root.AddBorders(GuardedLane.RedZone, -Sheet.HalfLength, Finish + 4, HalfWidth);
        float[] lines = [-40, -21, -2, 17, 36];
        root.Add(
            new MovementCareer3
            {
                startPosition = root.AddSpot(Start, 0),
                checkpoints =
                [
                    .. lines.Select(x => root.AddZone(GuardedLane.RedZone, x, 0, GuardZone, GuardZone).Red()),
                ],
                finishCheckpoint = root.AddFinishLine(GuardedLane.FinishZone, Finish - 4, 0, 2 * HalfWidth),
                arrows = [root.AddArrow(Start + 12, 0), root.AddArrow(lines[0] + 9, 0)],
                sparks = root.AddSparks(Finish),
            }
        );
    }
}
