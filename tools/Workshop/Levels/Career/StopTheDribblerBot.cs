using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class StopTheDribblerBot : Bot<StopTheDribbler>
{
    protected override IEnumerable Play() => Level is DefenceCareer3 ? SlideForBall() : WinBall();
}
