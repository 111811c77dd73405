using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Passes the stick's position directly to the parameters "speed" and "direction" of the figure's state machine, to try the
/// clips for running.
/// </summary>
sealed class NewInputManager : Component
{
    public required Camera movementCamera;
    public required Animator playerAnimator;
    public required Transform playerTransform;

    /// <summary>
    /// How quickly the figure's speed follows the stick: 1 divided by the smoothing time in seconds. 0 turns the component
    /// off.
    /// </summary>
    public float acceleration = 20;

    protected override void OnUpdate()
    {
        if (acceleration <= 0)
        {
            return;
        }
        var request = StickRequest.Read(playerTransform, movementCamera);
        playerAnimator.SetDamped(FigureParameters.Speed, request.Speed, 1 / acceleration, Time.Delta);
        playerAnimator[FigureParameters.CurveDirection] = request.TurnDegrees / 180;
    }
}
