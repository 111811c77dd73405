namespace Strikora.Workshop;

/// <summary>What a development button can do to the player whom the user steers.</summary>
sealed class DebugPlayer : Component
{
    PlayerInputManager? _im;

    public void PlayerStagger()
    {
        _im = _im.Alive() ?? World.Find<PlayerInputManager>();
        _im?.CurrentController?.Stagger(slide: false);
    }
}
