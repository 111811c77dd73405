using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Shoots at the corner of the goal that lies on the ball's side.</summary>
sealed class KicksCareer1Bot : Bot<KicksCareer1>
{
    protected override IEnumerable Play()
    {
        yield return KickAt(Goal + new Vector3(0, 3, MathF.CopySign(7.8f, Ball.Position.Z)), power: .8f);
        yield return WaitUntil(() => false);
    }
}
