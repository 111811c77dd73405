using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Lets keys force a footballer's movement, whatever the footballer's controller wants.</summary>
sealed class ForcedMovement : Component
{
    const float ForcedEasing = .065f;
    const float ForcedSpeedStep = .5f;
    const float ForcedSpeedMax = 2;
    const float ForcedTurn = 80;

    /// <summary>Directions of the number pad's keys: x is to the right, y is forwards.</summary>
    static readonly (Key Key, Vector2 Direction)[] forcedDirections =
    [
        (Key.Num8, new(0, 1)),
        (Key.Num2, new(0, -1)),
        (Key.Num4, new(-1, 0)),
        (Key.Num6, new(1, 0)),
        (Key.Num1, new(-1, -1)),
        (Key.Num3, new(1, -1)),
        (Key.Num7, new(-1, 1)),
        (Key.Num9, new(1, 1)),
        (Key.Num5, new(0, 0)),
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
    /// 0 on the number pad switches side-stepping on and off. The keys around 5 choose its direction, and 5 stops it.
    /// </summary>
    void InputForcedStrafing()
    {
        var animator = controller.animator;
        if (Input.Pressed(Key.Num0))
        {
            animator.Set(Signals.ForcedStrafing, !animator.Is(Signals.ForcedStrafing));
        }
        foreach (var (key, direction) in forcedDirections)
        {
            if (Input.Pressed(key))
            {
                fDirection = direction;
            }
        }
        Ease(Signals.ForcedStrafX, fDirection.X);
        Ease(Signals.ForcedStrafZ, fDirection.Y);

        void Ease(Number axis, float target) =>
            animator[axis] = animator.Is(Signals.ForcedStrafing) ? Maths.Lerp(animator[axis], target, ForcedEasing) : 0;
    }

    /// <summary>Page up and page down change the running speed; comma and period rotate the player.</summary>
    void HandleForcedLocomotion()
    {
        var animator = controller.animator;
        if (Input.Pressed(Key.PageUp) && animator[Signals.ForcedSpeed] <= ForcedSpeedMax)
        {
            animator[Signals.ForcedSpeed] += ForcedSpeedStep;
            animator.Set(Signals.ForceLocomotion, true);
        }
        if (Input.Pressed(Key.PageDown))
        {
            if (animator[Signals.ForcedSpeed] >= 0)
            {
                animator[Signals.ForcedSpeed] -= ForcedSpeedStep;
            }
            else
            {
                animator.Set(Signals.ForceLocomotion, false);
            }
        }
        if (Input.Held(Key.Comma))
        {
            controller.RotatePlayer(-ForcedTurn, Turning.rotSpeed);
        }
        if (Input.Held(Key.Period))
        {
            controller.RotatePlayer(ForcedTurn, Turning.rotSpeed);
        }
    }
}
