using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class InvadersBot : Bot<Invaders>
{
    protected override IEnumerable Play() =>
        AvoidHazards(
            Level.finishCheckpoint.Position with
            {
                Z = Me.Position.Z * .8f,
            },
            Level.ActiveInvaders.Select(invader => SeeHazard(invader.Transform, new(4.5f, 5))),
            speed: 9.4f,
            halfWidth: 26
        );
}
