using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class StopThePairBot : Bot<StopThePair>
{
    protected override IEnumerable Play() => Level is DefenceCareer4 ? SlideForBall() : WinBall();
}
