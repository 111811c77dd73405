using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Kicks at the open panel that brings most.</summary>
sealed class PanelGameBot : Bot<PanelGame>
{
    protected override IEnumerable Play()
    {
        yield return Until(() => !Level.station.WasKicked);
        yield return Pause(Skill.Reaction);
        var panel = Level
            .checkpoints.Where(zone => zone.IntData == PanelGame.Open)
            .MaxBy(zone => Level is TargetShootCareer4 wall ? wall.LitBy(zone).Length : -zone.Position.Y);
        yield return KickAt(panel!.Position, power: 1);
    }
}
