using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs at the attacker, and slides when the attacker is near.</summary>
sealed class ProtectTheMidCareerBot : Bot<ProtectTheMidCareer>
{
    protected override IEnumerable Play()
    {
        yield return Until(() => Level.IsDuel);
        yield return Choose();
        var attacker = Level.Attacker.Transform;
        while (Distance(Me.Position, Expected(attacker)) > 11)
        {
            yield return Steer(Expected(attacker) - Me.Position);
        }
        Run(Expected(attacker) - Me.Position);
        yield return Pause(Skill.Reaction / 3 + Error(Skill.ReleaseError));
        yield return Tap("Special");
        yield return Pause(1);
    }
}
