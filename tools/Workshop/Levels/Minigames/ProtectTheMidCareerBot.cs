using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs at the attacker, and slides when the attacker is near.</summary>
sealed class ProtectTheMidCareerBot : Bot<ProtectTheMidCareer>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => Level.IsDuelRunning);
        yield return WaitForChoice();
        var attacker = Level.Attacker.Transform;
        while (Distance(Me.Position, ExpectedPosition(attacker)) > 11)
        {
            yield return Steer(ExpectedPosition(attacker) - Me.Position);
        }
        Run(ExpectedPosition(attacker) - Me.Position);
        yield return Pause(Skill.ReactionSeconds / 3 + RandomError(Skill.ReleaseErrorSeconds));
        yield return Tap("Special");
        yield return Pause(1);
    }
}
