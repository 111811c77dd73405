// Types whose own files are on their way. Whoever brings one removes it here.

namespace Strikora.Match
{
    public sealed class BallMovement { public float DefaultY => throw new NotImplementedException(); }

    public sealed class Ball : FieldObject, IBallView
    {
        public static Ball? Instance => null;
        public BallOwner? Owner => throw new NotImplementedException();
        public BallOwner? PreviousOwner => throw new NotImplementedException();
        public Transform? Parent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
        public Vector3 Target => throw new NotImplementedException();
        public bool IsMoving => throw new NotImplementedException();
        public bool IsMovingAI => throw new NotImplementedException();
        public bool IsPassed => throw new NotImplementedException();
        public bool CanBeFocused => throw new NotImplementedException();
        public BallMovement Movement => throw new NotImplementedException();
        IPlayerView? IBallView.Owner => Owner as SoccerPlayer;
        IPlayerView? IBallView.PreviousOwner => PreviousOwner as SoccerPlayer;

        public void GiveTo(BallOwner? owner) => throw new NotImplementedException();
        public void UpdateOwnership(BallOwner? newOwner, bool force) => throw new NotImplementedException();
        public void Stop() => throw new NotImplementedException();
        public bool CanCatch(BallOwner o) => throw new NotImplementedException();
        public void Lock(BallOwner p) => throw new NotImplementedException();
        public void Unlock(BallOwner p) => throw new NotImplementedException();
        public void SetIsPassed(bool p) => throw new NotImplementedException();
        public void BlockAut(bool b) => throw new NotImplementedException();
        public void IsFocused(bool b) => throw new NotImplementedException();
        public void PassTo(Vector3 target, float passPower, bool isThrow, bool updateMarker, bool updateStats) => throw new NotImplementedException();
        public void ShootTo(Vector3 target, float shotPower) => throw new NotImplementedException();
        /// <summary>Kicks by angle take yaw and elevation in degrees.</summary>
        public void PenaltyShoot(Vector2 angle, float shotPower, bool left) => throw new NotImplementedException();
        public void CornerShoot(Vector2 angle, float shotPower, bool left, bool top) => throw new NotImplementedException();
        public void FreeKickShoot(Vector2 angle, float shotPower) => throw new NotImplementedException();
    }

    public sealed class Branka : Component
    {
        public Vector3 BrankarSpot => throw new NotImplementedException();
        public float BrankarAngle => throw new NotImplementedException();
        public void SetBrankar(SoccerPlayer? b) => throw new NotImplementedException();
    }

    public sealed class BehindGoal : Component;

    public sealed class Stadium : Component
    {
        public static Stadium? Instance => null;
        public bool IsInPenaltyArea(Vector3 pos, FieldSide s, out Vector3 fixedPos) => throw new NotImplementedException();
        public bool IsWithinPenalty(Vector3 pos, FieldSide s) => throw new NotImplementedException();
        public Branka Branka(FieldSide s) => throw new NotImplementedException();
        public Transform FieldEntryPosition(FieldSide s) => throw new NotImplementedException();
        public Transform StadiumEntryPosition(FieldSide s) => throw new NotImplementedException();
        public Transform PlayerPenaltyPoint(FieldSide s) => throw new NotImplementedException();
        public Transform GoalShootPoint(FieldSide s) => throw new NotImplementedException();
        public float StartRotation(FieldSide s) => throw new NotImplementedException();
        public Vector3 PenaltySafePosition(Vector3 pos, FieldSide s) => throw new NotImplementedException();
        public TeamPositionsBase? TrophyPositions => throw new NotImplementedException();
    }

    public sealed class GameTime : Component
    {
        public bool IsFirstHalf => throw new NotImplementedException();
        public void StartPlaying() => throw new NotImplementedException();
    }

    public partial class Game
    {
        public void KickoffCameraFinished() => throw new NotImplementedException();
        public void MatchPreviewFinished(bool tap) => throw new NotImplementedException();
    }
}

namespace Strikora.Control
{
    public class PlayerController : AbstractController
    {
        public override BallOwner GetPlayerComponent() => throw new NotImplementedException();
        public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null) => throw new NotImplementedException();
    }
}
