namespace Strikora.Control;

/// <summary>The part of the controls that the joystick calls.</summary>
public interface IPlayerInputManager
{
    void JoyStickEvent();
    void GamepadEvent();
    AbstractController? CurrentController { get; }
    void ControllerUp();
}
