using Engine.Animation;
using Engine.Interface;

namespace Strikora.Control;

// For development scenes only: a look at his values, and keys that force a way of moving.
partial class NewPlayerController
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

    public override bool ToggleForcedStrafing
    {
        get => base.ToggleForcedStrafing;
        set
        {
            base.ToggleForcedStrafing = value;
            animator.Set(Signals.ForcedStrafing, true);
        }
    }

    public void UpdateDebugParam(DebugAnimatorParam param, DebugAnimatorParamType type, Label target)
    {
        if (type == DebugAnimatorParamType.Bool)
        {
            target.Text = IsOn(param) ? "YES" : "no";
        }
        else if (type == DebugAnimatorParamType.Float)
        {
            target.Text = ValueOf(param).ToString("0.00", CultureInfo.InvariantCulture);
        }
    }

    bool IsOn(DebugAnimatorParam param) =>
        param switch
        {
            DebugAnimatorParam.Passing => IsPassingFull,
            DebugAnimatorParam.Shooting => IsShootingFull,
            DebugAnimatorParam.Trick => IsTrickFull,
            DebugAnimatorParam.IdlePivot => IsInIdlePivot || IsInIdleTransitionFrom || IsInIdleTransitionBack,
            DebugAnimatorParam.LocomotionPivot => IsInLocomotionPivot
                || IsInLocomotionTransitionFrom
                || IsInLocomotionTransitionBack,
            DebugAnimatorParam.Vybeh => IsInVybehFull,
            _ => false,
        };

    float ValueOf(DebugAnimatorParam param) =>
        param switch
        {
            DebugAnimatorParam.Direction => animator[Signals.Direction],
            DebugAnimatorParam.Speed => animator[Signals.Speed],
            DebugAnimatorParam.Angle => animator[Signals.Angle],
            DebugAnimatorParam.TurnDot => Turning.Followed,
            DebugAnimatorParam.XDot => animator[Signals.XDot],
            DebugAnimatorParam.ZDot => animator[Signals.ZDot],
            _ => 0,
        };

    /// <summary>0 on the number pad switches side-stepping on and off; the keys around 5 choose where to.</summary>
    public void InputForcedStrafing()
    {
        if (!UserControls)
        {
            return;
        }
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
    public void HandleForcedLocomotion()
    {
        if (!UserControls)
        {
            return;
        }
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
            RotatePlayer(-ForcedTurn, rotSpeed);
        }
        if (Input.Held(Key.Period))
        {
            RotatePlayer(ForcedTurn, rotSpeed);
        }
    }
}
