using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>
/// Kicks at the open panel that is worth most. A good bot knows the four panels that light the whole wall.
/// </summary>
sealed class PanelGameBot : Bot<PanelGame>
{
    static readonly int[] bestPanelIndices = [1, 7, 8, 10];

    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => !Level.station.WasKicked);
        yield return WaitForReaction();
        var panel = Level.checkpoints.Where(zone => zone.IntData == PanelGame.OpenPanelCode).MaxBy(EstimatePanelWorth);
        yield return KickAt(panel!.Position, power: 1);
    }

    float EstimatePanelWorth(PratciseCheckpoint zone)
    {
        if (Level is not TargetShootCareer4 wall)
        {
            return -zone.Position.Y;
        }
        bool isPlanned = Skill == Skill.Good && bestPanelIndices.Contains(Array.IndexOf(wall.checkpoints, zone));
        return wall.FindPanelsToLight(zone).Length + (isPlanned ? wall.checkpoints.Length : 0);
    }
}
