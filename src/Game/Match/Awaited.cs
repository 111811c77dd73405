// Types whose own files are on their way. Whoever brings one removes it here.

namespace Strikora.Match
{
    public sealed class BannerScript : Component
    {
        public void Show() => throw new NotImplementedException();
        public void Hide() => throw new NotImplementedException();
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

namespace Strikora.Foundation
{
    using Engine.Drawing;
    using Engine.Interface;

    public sealed class Team
    {
        public Image? logo;
        public Label? teamName;
        public void SetName(string n) { if (teamName != null) teamName.Text = n.ToUpperInvariant(); }
        public void SetLogo(Texture s) { if (logo != null) logo.Sprite = s; }
        public void SetLogo2(Texture s) { }
    }

    public sealed class TeamStat
    {
        public Label? statName, statValue;
        public void SetValue(int val) { if (statValue != null) statValue.Text = val.ToString(); }
    }

    public enum PratciseBubbleDirection { LeftBottom = 0, TopLeft = 8 }

    public sealed class PratciseBubble : Component
    {
        public bool IsShown => false;
        public int ShowCounter => 0;
        public void Setup(string text, Vector2 position, bool a, PratciseBubbleDirection direction, bool b) { }
        public void Show() { }
        public void Hide() { }
    }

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

namespace Strikora.Progression
{
    public sealed class AchievementPopup : Component
    {
        public static event Action? PopupHidden { add { } remove { } }
        public static AchievementPopup? Instance => null;
        public bool IsShowing => false;
        public void SetupProgress(AchievementProgress p) { }
        public void SetHeaderPosition(bool header) { }
        public void AddAchievement(AchievementDefinition def, AchievementProgressItem item) { }
    }
}
