using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Controls the footballer's state machine directly by keys, without any rules of play. Shift: sprint. Ctrl: stop.
/// Space: pass. P: kick. L: trick. T: throw-in. J, K: set piece. M: stagger.
/// </summary>
sealed class NewCharacterController : Component
{
    const float Smoothing = .25f;
    const float Standing = .1f;

    static readonly int intoStopping = Maths.Hash("locomotion -> Stopping");
    static readonly int throwing = Maths.Hash("out_vhod");

    Animator animator = null!;
    float speed;
    float acceleration;

    bool IsTurning
    {
        get
        {
            int state = animator.Seen(FigureLayer.Base).Hash;
            return FigureStates.IdleTurns.Has(state) || FigureStates.RunTurns.Has(state);
        }
    }

    protected override void OnWake() => animator = Get<Animator>()!;

    protected override void OnUpdate()
    {
        Move();
        Act();
    }

    void Move()
    {
        var request = StickRequest.Read(Transform, Camera.Main!);
        bool sprints = Input.Held(Key.Shift) || Input.Held(Key.PadShoulderRight);
        speed = Maths.SmoothDamp(speed, request.Speed * (sprints ? 2 : 1), ref acceleration, Smoothing, Time.Delta);
        animator[Signals.Speed] = animator.Transition(FigureLayer.Base) == intoStopping ? 1 : speed;
        animator.Damp(Signals.Direction, request.Angle / 180, Smoothing, Time.Delta);
        if (!IsTurning)
        {
            animator[Signals.Angle] = speed < Standing ? 0 : request.Angle;
        }
    }

    void Act()
    {
        PullOn(Signals.ThrowIn, Key.T);
        PullOn(Signals.RohLeft, Key.J);
        PullOn(Signals.RohRight, Key.K);
        PullOn(Signals.Stagger, Key.M, Key.PadStickRight);
        PullOn(Signals.ForceStop, Key.PadStickLeft);
        if (!IsTurning)
        {
            PullOn(Signals.Stop, Key.Control, Key.PadShoulderLeft);
        }
        if (PullOn(Signals.Kick, Key.P, Key.PadRight))
        {
            animator[Signals.KickNum] = Chance.Range(0, 2);
        }
        if (PullOn(Signals.Trick, Key.L, Key.PadUp))
        {
            animator[Signals.TrickNum] = Chance.Range(0, 6);
        }
        if (Input.Pressed(Key.Space) || Input.Pressed(Key.PadDown))
        {
            PassOrGoOn();
        }
    }

    void PassOrGoOn()
    {
        if (animator.State(FigureLayer.WithBall) == throwing)
        {
            animator[Signals.ThrowSpeed] = 1;
        }
        else if (FigureStates.SetPieces.Has(animator.State(FigureLayer.Base)))
        {
            animator[Signals.RohSpeed] = 1;
        }
        else
        {
            animator.Pull(Signals.Pass);
        }
    }

    bool PullOn(Trigger trigger, Key key, Key button = Key.None)
    {
        bool isPressed = Input.Pressed(key) || Input.Pressed(button);
        if (isPressed)
        {
            animator.Pull(trigger);
        }
        return isPressed;
    }

    [ClipCall]
    public void ThrowinDone() => animator[Signals.ThrowSpeed] = 0;

    [ClipCall]
    public void RohDone() => animator[Signals.RohSpeed] = 0;
}
