/*
 * Turns keys and the stick into parameters and triggers of the footballer's state machine. Each
 * update first writes the movement parameters and then handles the action keys, and both steps
 * hold some input back while a turn is playing. Throw-ins and set pieces take two steps: one key
 * sets the trigger, and the pass key later sets the clip's playback rate to 1. Clip events set
 * that rate back to 0.
 */
using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Controls the footballer's state machine directly by keys, without any rules of play. Shift: sprint. Ctrl: stop.
/// Space: pass. P: kick. L: trick. T: throw-in. K: set piece. M: stagger.
/// </summary>
sealed class NewCharacterController : Component
{
    const float SmoothingSeconds = .25f;
    const float MaxStandingSpeed = .1f;

    static readonly int stoppingTransition = Maths.Hash("locomotion -> Stopping");
    static readonly int throwInState = Maths.Hash("out_vhod");

    Animator animator = null!;
    float speed;
    float acceleration;

    /// <summary>
    /// Looks at the base layer only, and covers turns from standing as well as from running.
    /// </summary>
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
        HandleActions();
    }

    void Move()
    {
        var request = StickRequest.Read(Transform, Camera.Main!);
        bool sprints = Input.Held(Key.Shift) || Input.Held(Key.PadShoulderRight);
        // The smoothing needs its rate of change from the previous update, which is kept in the
        // acceleration field. Sprinting doubles the target: half deflection asks for .25, or .5
        // with sprint.
        speed = Maths.SmoothDamp(
            speed,
            request.Speed * (sprints ? 2 : 1),
            ref acceleration,
            SmoothingSeconds,
            Time.Delta
        );
        // The parameter is held at 1 during the transition to stopping, while the speed field goes
        // on following the stick.
        animator[FigureParameters.Speed] = animator.TransitionHash(FigureLayer.Base) == stoppingTransition ? 1 : speed;
        // Scales the angle to the range -1 to 1: a stick 90 degrees to the right gives .5.
        animator.SetDamped(FigureParameters.CurveDirection, request.TurnDegrees / 180, SmoothingSeconds, Time.Delta);
        // The angle that started a turn stays unchanged until the turn is over. Below a speed of
        // .1 it is 0, so a figure that has hardly started to move isn't asked to turn.
        if (!IsTurning)
        {
            animator[FigureParameters.TurnAngle] = speed < MaxStandingSpeed ? 0 : request.TurnDegrees;
        }
    }

    void HandleActions()
    {
        SetTriggerOnPress(FigureParameters.ThrowIn, Key.T);
        SetTriggerOnPress(FigureParameters.SetPieceKickLeft, Key.J); // no effect: no state plays a left-footed set piece
        SetTriggerOnPress(FigureParameters.SetPieceKick, Key.K);
        SetTriggerOnPress(FigureParameters.Stagger, Key.M, Key.PadRightStickPress);
        SetTriggerOnPress(FigureParameters.ForceStop, Key.PadLeftStickPress);
        if (!IsTurning)
        {
            SetTriggerOnPress(FigureParameters.Stop, Key.Control, Key.PadShoulderLeft);
        }
        // A new type is drawn only on the press that sets the trigger, so the type stays the same
        // between kicks.
        if (SetTriggerOnPress(FigureParameters.Kick, Key.P, Key.PadEast))
        {
            animator[FigureParameters.KickType] = GameRandom.Range(0, 2);
        }
        if (SetTriggerOnPress(FigureParameters.Trick, Key.L, Key.PadNorth))
        {
            animator[FigureParameters.TrickType] = GameRandom.Range(0, 6);
        }
        if (Input.Pressed(Key.Space) || Input.Pressed(Key.PadSouth))
        {
            PassOrTakeSetPiece();
        }
    }

    /// <summary>
    /// The same key has three meanings. In a throw-in or set piece it lets the clip play on, and
    /// otherwise it triggers a pass. The throw-in is looked up on the ball layer, set pieces on the
    /// base layer.
    /// </summary>
    void PassOrTakeSetPiece()
    {
        if (animator.State(FigureLayer.WithBall) == throwInState)
        {
            animator[FigureParameters.ThrowPlaybackRate] = 1;
        }
        else if (FigureStates.SetPieces.Has(animator.State(FigureLayer.Base)))
        {
            animator[FigureParameters.SetPieceKickPlaybackRate] = 1;
        }
        else
        {
            animator.SetTrigger(FigureParameters.Pass);
        }
    }

    /// <summary>
    /// Sets the trigger once even if key and button are pressed together. The result tells the
    /// caller whether to choose a variant too.
    /// </summary>
    bool SetTriggerOnPress(TriggerParameter trigger, Key key, Key button = Key.None)
    {
        bool isPressed = Input.Pressed(key) || Input.Pressed(button);
        if (isPressed)
        {
            animator.SetTrigger(trigger);
        }
        return isPressed;
    }

    [ClipEventHandler]
    public void ThrowinDone() => animator[FigureParameters.ThrowPlaybackRate] = 0;

    [ClipEventHandler]
    public void RohDone() => animator[FigureParameters.SetPieceKickPlaybackRate] = 0;
}
