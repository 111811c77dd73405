using System.Collections;

namespace Strikora.Workshop;

sealed class TacklePratciseBot : Bot<TacklePratcise>
{
    protected override IEnumerable Play() => WinBall();
}
