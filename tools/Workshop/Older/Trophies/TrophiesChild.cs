namespace Strikora.Workshop;

/// <summary>Sits beside the shelf's animation and tells the room when the opening has ended.</summary>
sealed class TrophiesChild : Component
{
    public Trophies? parent;

    public void ShowAnimFinished() => parent?.ShowAnimFinished();
}
