using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Aims at the glowing box and waits until no dummy will be in the way.</summary>
sealed class BoxShootCareerBot : Bot<BoxShootCareer>
{
    const float MinDistanceFromBallToDummy = 2.5f;
    const float KickPower = .85f;
    const float SecondsUntilBallReachesDummies = 1.8f;

    // Each dummy slides along z around `PathCentreZ`, by up to `PathHalfLength` units to each side. The path on the other
    // half of the pitch is mirrored.
    const float PathCentreZ = 5.75f;
    const float PathHalfLength = 4.25f;

    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => !Level.station.WasKicked);
        float misjudged = TimingErrorAt(SecondsUntilBallReachesDummies);
        var box = Level.GlowingBox.Transform.Position;
        Transform[] dummies = [.. Level.panaks.Dummies];
        yield return AimAt(box, KickPower);
        yield return WaitUntil(() => HasWatched(dummies) && dummies.All(IsClear), maxSeconds: 5);
        yield return Kick("Shoot", KickPower);
        yield return WaitUntil(() => Level.station.WasKicked, maxSeconds: 2);

        bool IsClear(Transform dummy)
        {
            float share = Maths.InverseLerp(Ball.Position.X, box.X, dummy.Position.X);
            float middle = MathF.CopySign(PathCentreZ, dummy.Position.Z);
            float z =
                middle
                + ReflectAtEnds(
                    ExpectedPosition(dummy, SecondsUntilBallReachesDummies + misjudged).Z - middle,
                    PathHalfLength
                );
            return MathF.Abs(z - box.Z * share) > MinDistanceFromBallToDummy;
        }
    }
}
