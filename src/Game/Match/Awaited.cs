// Types whose own files are on their way. Whoever brings one removes it here.

namespace Strikora.Control
{
    public class PlayerController : AbstractController
    {
        public override BallOwner GetPlayerComponent() => throw new NotImplementedException();
        public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null) => throw new NotImplementedException();
    }
}

namespace Strikora.Foundation
{
    public sealed class MatchTrophyHolder : Component
    {
        public void SetTrophy(SceneObject model, Vector3 place) { }
        public void SetBall(Ball ball) { }
        public void Clear() { }
    }
}

namespace Strikora.Match
{
    public static class TrophyModel { public static SceneObject Create(string model) => new(model); }
}
