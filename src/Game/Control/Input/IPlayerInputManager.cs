namespace Strikora.Control;

/// <summary>The controls as the stick sees them.</summary>
public interface IPlayerInputManager
{
    void JoyStickEvent();
    void GamepadEvent();
    AbstractController? CurrentController { get; }
    void ControllerUp();
}
