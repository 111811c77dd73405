using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Lets keys force a footballer's movement, whatever the footballer's controller wants.</summary>
sealed class ForcedMovement : Component
{
    const float StrafeChangePerFrame = .065f;
    const float ForcedSpeedStep = .5f;
    const float MaxForcedSpeed = 2;
    const float ForcedRotationDegrees = 80;

    /// <summary>Directions of the number pad's keys: x is to the right, y is forwards.</summary>
    static readonly (Key Key, Vector2 Direction)[] forcedDirections =
    [
        (Key.NumPad8, new(0, 1)),
        (Key.NumPad2, new(0, -1)),
        (Key.NumPad4, new(-1, 0)),
        (Key.NumPad6, new(1, 0)),
        (Key.NumPad1, new(-1, -1)),
        (Key.NumPad3, new(1, -1)),
        (Key.NumPad7, new(-1, 1)),
        (Key.NumPad9, new(1, 1)),
        (Key.NumPad5, new(0, 0)),
    ];

    Vector2 fDirection;

    NewPlayerController controller = null!;

    protected override void OnStart()
    {
        controller = Get<NewPlayerController>()!;
        Get<SoccerPlayer>()!.SetIsPlayerControlled(true);
    }

    protected override void OnUpdate()
    {
        InputForcedStrafing();
        HandleForcedLocomotion();
    }

    /// <summary>
    /// 0 on the number pad switches side-stepping on and off. The keys around 5 choose the direction, and 5 stops the
    /// player.
    /// </summary>
    void InputForcedStrafing()
    {
        var animator = controller.animator;
        if (Input.Pressed(Key.NumPad0))
        {
            animator.Set(FigureParameters.ForcedStrafing, !animator.Is(FigureParameters.ForcedStrafing));
        }
        foreach (var (key, direction) in forcedDirections)
        {
            if (Input.Pressed(key))
            {
                fDirection = direction;
            }
        }
        Ease(FigureParameters.ForcedStrafeX, fDirection.X);
        Ease(FigureParameters.ForcedStrafeZ, fDirection.Y);

        void Ease(NumberParameter axis, float target) =>
            animator[axis] = animator.Is(FigureParameters.ForcedStrafing)
                ? Maths.Lerp(animator[axis], target, StrafeChangePerFrame)
                : 0;
    }

    /// <summary>Page up and page down change the running speed; comma and period rotate the player.</summary>
    void HandleForcedLocomotion()
    {
        var animator = controller.animator;
        if (Input.Pressed(Key.PageUp) && animator[FigureParameters.ForcedSpeed] <= MaxForcedSpeed)
        {
            animator[FigureParameters.ForcedSpeed] += ForcedSpeedStep;
            animator.Set(FigureParameters.ForceLocomotion, true);
        }
        if (Input.Pressed(Key.PageDown))
        {
            if (animator[FigureParameters.ForcedSpeed] >= 0)
            {
                animator[FigureParameters.ForcedSpeed] -= ForcedSpeedStep;
            }
            else
            {
                animator.Set(FigureParameters.ForceLocomotion, false);
            }
        }
        if (Input.Held(Key.Comma))
        {
            controller.RotatePlayer(-ForcedRotationDegrees, Turning.rotSpeed);
        }
        if (Input.Held(Key.Period))
        {
            controller.RotatePlayer(ForcedRotationDegrees, Turning.rotSpeed);
        }
    }
}
