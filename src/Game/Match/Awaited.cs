// Types whose own files are on their way. Whoever brings one removes it here.

namespace Strikora.Match
{
    public sealed class Ball : FieldObject, IBallView
    {
        public static Ball? Instance => null;
        public BallOwner? Owner => throw new NotImplementedException();
        public BallOwner? PreviousOwner => throw new NotImplementedException();
        public Transform? Parent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
        public void GiveTo(BallOwner? owner) => throw new NotImplementedException();
        public Vector3 Target => throw new NotImplementedException();
        public bool IsMovingAI => throw new NotImplementedException();
        public bool IsPassed => throw new NotImplementedException();
        public bool CanBeFocused => throw new NotImplementedException();
        IPlayerView? IBallView.Owner => Owner as SoccerPlayer;
        IPlayerView? IBallView.PreviousOwner => PreviousOwner as SoccerPlayer;
    }

    public sealed class Branka : Component;
    public sealed class BehindGoal : Component;
    public sealed class Stadium : Component;
    public sealed class TackleLine : Component;
    public sealed class PenaltyArrow : Component;
}

namespace Strikora.Control
{
    public class PlayerController : AbstractController
    {
        public override BallOwner GetPlayerComponent() => throw new NotImplementedException();
        public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null) => throw new NotImplementedException();
    }

    public class NewPlayerController : AbstractController
    {
        public override BallOwner GetPlayerComponent() => throw new NotImplementedException();
        public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null) => throw new NotImplementedException();
    }
}
