using System.Collections;

namespace Strikora.Workshop;

/// <summary>
/// Aims at the corner of the goal on the ball's side, and kicks when the moving wall and goalkeeper will be out of the
/// way.
/// </summary>
sealed class FreeKickChallengeBot : Bot<FreeKickChallenge>
{
    const float KickPower = .95f;
    const float MaxWaitSeconds = 5;
    const float SecondsUntilBallReachesWall = 2;
    const float GoalCornerY = 2.5f;
    const float GoalCornerZ = 9;
    const float MinDistanceFromBallToWall = 5.5f;

    protected override IEnumerable Play()
    {
        var corner = Goal + new Vector3(0, GoalCornerY, MathF.CopySign(GoalCornerZ, Ball.Position.Z));
        yield return AimAt(corner, KickPower);
        yield return WaitUntil(() => IsCornerFree(corner), MaxWaitSeconds);
        yield return Kick("Shoot", KickPower);
        yield return WaitUntil(() => false);
    }

    bool IsCornerFree(Vector3 corner)
    {
        float untilWall = SecondsUntilBallReachesWall + TimingErrorAt(SecondsUntilBallReachesWall);
        var wall = Level.panaciPosition;
        float middle = Level.panaciLine.Position.Z;
        float wallZ =
            ReflectAtEnds(ExpectedPosition(wall, untilWall).Z - middle, FreeKickChallenge.MaxWallOffset) + middle;
        float ballZ = Maths.Lerp(
            Ball.Position.Z,
            corner.Z,
            Maths.InverseLerp(Ball.Position.X, corner.X, wall.Position.X)
        );
        bool isKeeperAway =
            Level is not FreeKickMovingGK moving
            || MathF.Abs(
                ReflectAtEnds(ExpectedPosition(moving.gkPanak, untilWall + .4f).Z, FreeKickMovingGK.MaxKeeperOffset)
                    - corner.Z
            ) > 5;
        return MathF.Abs(wallZ - ballZ) > MinDistanceFromBallToWall && isKeeperAway;
    }
}
