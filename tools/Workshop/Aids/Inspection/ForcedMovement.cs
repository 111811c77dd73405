using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Keys that force a footballer to move in one way, whatever his controller wants.</summary>
sealed class ForcedMovement : Component
{
    const float ForcedEasing = .065f;
    const float ForcedSpeedStep = .5f;
    const float ForcedSpeedMax = 2;
    const float ForcedTurn = 80;

    /// <summary>The number pad as a compass: to the right, and forwards.</summary>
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

    /// <summary>0 on the number pad switches side-stepping on and off; the keys around 5 choose where to.</summary>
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

    /// <summary>Page up and down change his pace; comma and period turn him.</summary>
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
