// Types whose own files are on their way. Whoever brings one removes it here.

namespace Strikora.Match
{
    /// <summary>Counts possession, shots and passes.</summary>
    public sealed class GameStats : Component
    {
        public static GameStats? Instance => null;
        public void ShotStart(TeamSide shooter) => throw new NotImplementedException();
        public void ShotOnTarget(TeamSide hit) => throw new NotImplementedException();
        public void ShotOffTarget(TeamSide missed) => throw new NotImplementedException();
        public void PassStart(TeamSide passer) => throw new NotImplementedException();
        public void UpdatePosession(BallOwner? newOwner) => throw new NotImplementedException();
    }

    public sealed class BannerScript : Component
    {
        public void Show() => throw new NotImplementedException();
        public void Hide() => throw new NotImplementedException();
    }

    public sealed class GameTime : Component
    {
        public bool IsFirstHalf => throw new NotImplementedException();
        public void StartPlaying() => throw new NotImplementedException();
    }

    public partial class Game
    {
        /// <summary>The frames of the left and the right goal.</summary>
        public SceneObject? BrankaL, BrankaR;
        /// <summary>The half is over as soon as nobody attacks.</summary>
        public bool GameShouldFinish => throw new NotImplementedException();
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
