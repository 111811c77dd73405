using System.Collections;

namespace Strikora.Workshop;

/// <summary>Shoots at the corner of the goal that the wall leaves more open.</summary>
sealed class FreeKickPratciseBot : Bot<FreeKickPratcise>
{
    protected override IEnumerable Play()
    {
        yield return KickAt(Goal + new Vector3(0, 2, MathF.CopySign(7.5f, Ball.Position.Z)), power: .8f);
        yield return WaitUntil(() => false);
    }
}
