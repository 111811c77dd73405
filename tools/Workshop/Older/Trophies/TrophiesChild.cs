namespace Strikora.Workshop;

/// <summary>Tells the trophy room when the shelf's opening animation has ended. Belongs on the animated object.</summary>
sealed class TrophiesChild : Component
{
    public Trophies? parent;

    public void ShowAnimFinished() => parent?.ShowAnimFinished();
}
