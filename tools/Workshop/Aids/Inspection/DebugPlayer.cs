namespace Strikora.Workshop;

/// <summary>Actions of development buttons that affect the player whom the user controls.</summary>
sealed class DebugPlayer : Component
{
    PlayerInputManager? _im;

    public void PlayerStagger()
    {
        _im = _im.IfAlive() ?? World.Find<PlayerInputManager>();
        _im?.CurrentController?.Stagger(slide: false);
    }
}
