using System.Collections;

namespace Strikora.Workshop;

sealed class DefendingPratciseBot : Bot<DefendingPratcise>
{
    protected override IEnumerable Play() => WinBall();
}
