using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs for the nearest coin, and needs a moment to find the next.</summary>
sealed class CollectCoinsCareerBot : Bot<CollectCoinsCareer>
{
    protected override IEnumerable Play()
    {
        var coin = Level.GoodCoins.MinBy(coin => Distance(coin.Transform.Position, Me.Position))!.Transform;
        var place = coin.Position;
        while (coin.Position == place)
        {
            yield return Steer(place - Me.Position);
        }
        ReleaseStick();
        yield return WaitForChoice();
    }
}
