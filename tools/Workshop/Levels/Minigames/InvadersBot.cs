using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class InvadersBot : Bot<Invaders>
{
    protected override IEnumerable Play() =>
        Swerve(
            Level.finishCheckpoint.Position with
            {
                Z = Me.Position.Z * .8f,
            },
            Level.OnThePitch.Select(invader => HazardOf(invader.Transform, new(4.5f, 5))),
            pace: 9.4f,
            halfWidth: 26
        );
}
