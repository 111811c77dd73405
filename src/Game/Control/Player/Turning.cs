using Engine.Animation;

namespace Strikora.Control;

/// <summary>The direction in which a player wants to run, and how his body turns to it.</summary>
sealed class Turning(NewPlayerController controller)
{
    public const float MinMovingSpeed = .1f;

    /// <summary>Angle in degrees beyond which a player with the ball turns on the spot.</summary>
    public const float MinAngleToPivot = 135;

    // Above `FastRunSpeed`, players turn more slowly: their turning rate is divided by their speed times
    // `FastRunTurnDivisor`.
    const float FastRunSpeed = 1.4f;
    const float FastRunTurnDivisor = 1.54f;

    /// <summary>A sprint ends if the user's stick turns away by an angle whose cosine is below this value.</summary>
    const float SprintEndCosine = .9f;

    // Degrees per second at which a standing player turns.
    const float QuickDegreesPerSecond = 1100;
    const float SlowDegreesPerSecond = 360;

    /// <summary>Exponential rate per second at which a running player turns to his direction.</summary>
    public const float rotSpeed = 4;

    /// <summary>Exponential rate per second at which the heading follows the user's stick.</summary>
    const float turnSpeed = 8;

    /// <summary>Value of `turnSpeed` for a player who can only turn.</summary>
    public float lockedTurnSpeed = 1;

    // Seconds in which a player leans into a curve: without the ball, and with it.
    const float locomotionDirectionSpeed = .1f;
    const float locomotionDirectionSpeedWBall = .25f;

    /// <summary>The direction that follows the user's stick with a short delay.</summary>
    Vector3 heading = controller.Transform.Forward;

    /// <summary>The yaw in degrees to which a standing player still turns; null if he doesn't.</summary>
    float? yaw;

    public bool IsTurningOnSpot => yaw is not null;

    public Vector3 WantedDirection { get; private set; } = controller.Transform.Forward;

    /// <summary>Whether the player can only turn, and not run.</summary>
    public bool IsLocked { get; set; }

    /// <summary>Cosine of the angle between the user's stick and the heading that follows it; 1 if they agree.</summary>
    public float HeadingCosine => Vector3.Dot(heading, WantedDirection);

    Animator Figure => controller.animator;

    /// <summary>
    /// Sets the direction in which the player wants to run. The heading of the user's player follows within a moment,
    /// that of a computer player at once.
    /// </summary>
    public void SetWantedDirection(Vector3 direction)
    {
        WantedDirection = direction.Normalised();
        if (!controller.IsUserControlled || controller.StaysOnGoalLine)
        {
            heading = WantedDirection;
            if (controller.CanPivotWithBall)
            {
                yaw = null;
            }
            return;
        }
        float off = Maths.SignedAngle(heading, WantedDirection, Vector3.UnitY);
        float part = MathF.Min(1, (IsLocked ? lockedTurnSpeed : turnSpeed) * Time.Delta);
        heading = Vector3.Transform(heading, Maths.Yaw(off * part));
        if (HeadingCosine < SprintEndCosine && controller.IsSprinting)
        {
            controller.UpdateSprint(false);
        }
    }

    /// <summary>Lets the player lean into the curve towards a direction or, with the ball, turn on the spot.</summary>
    public void LeanOrPivot(Vector3 direction)
    {
        bool isPivoting = controller.IsInPivotFull;
        bool pivots = controller.HasBall && controller.CanPivotWithBall;
        var forward = controller.Transform.Forward.Flat().Normalised();
        float angle = isPivoting ? 0 : Math.Clamp(Maths.SignedAngle(forward, direction, Vector3.UnitY), -179, 179);
        float lean = (1 - Maths.Clamp01(Vector3.Dot(forward, WantedDirection))) * MathF.Sign(angle);
        Figure[FigureParameters.TurnAngle] = 0;
        if (controller.Speed <= MinMovingSpeed)
        {
            Figure[FigureParameters.CurveDirection] = 0;
        }
        else if (!pivots)
        {
            Figure.SetDamped(FigureParameters.CurveDirection, lean, locomotionDirectionSpeed, Time.Delta);
            controller.RotatePlayer(angle, rotSpeed);
        }
        else
        {
            Figure[FigureParameters.TurnAngle] = angle;
            if (IsPivotObsolete)
            {
                Figure.SetTrigger(FigureParameters.EndTurn);
            }
            if (isPivoting || MathF.Abs(angle) > MinAngleToPivot)
            {
                Figure[FigureParameters.CurveDirection] = 0;
            }
            else
            {
                Figure.SetDamped(FigureParameters.CurveDirection, lean, locomotionDirectionSpeedWBall, Time.Delta);
                controller.RotatePlayer(angle, rotSpeed);
            }
        }
    }

    /// <summary>
    /// Whether to end a turn on the spot, because the player already faces the right direction, or would get there sooner by
    /// turning to the other side.
    /// </summary>
    bool IsPivotObsolete
    {
        get
        {
            const float reached = 10;
            const float longestWay = 200;
            if (!controller.IsInIdlePivot && !controller.IsInLocomotionPivot)
            {
                return false;
            }
            float right = DegreesTo(Maths.YawOf(WantedDirection));
            return Maths.Repeat(controller.IsTurningLeft ? -right : right, 360) is < reached or > longestWay;
        }
    }

    /// <summary>
    /// Turns a running player, in this frame, a little towards an angle in degrees, relative to where he looks.
    /// </summary>
    public void TurnWhileRunning(float angle, float rotationSpeed)
    {
        if (IsLocked || controller.StaysOnGoalLine || controller.IsInPivotFull || controller.IsDown)
        {
            return;
        }
        float speed = controller.Speed;
        RotateBy(
            Time.Delta * angle * (speed > FastRunSpeed ? rotationSpeed / (speed * FastRunTurnDivisor) : rotationSpeed)
        );
    }

    /// <summary>Lets a standing player turn to a yaw in degrees within a moment.</summary>
    public void TurnTo(float to) => yaw = to;

    /// <summary>Ends leaning and turning on the spot, so that the player runs straight on.</summary>
    public void Straighten()
    {
        Figure[FigureParameters.TurnAngle] = 0;
        Figure[FigureParameters.CurveDirection] = 0;
    }

    /// <summary>Cancels a turn on the spot, because an action turns the player from now on.</summary>
    public void CancelTurn() => yaw = null;

    /// <summary>Resets the heading to where the player looks. The next push of the stick starts from there.</summary>
    public void ResetHeading() => heading = controller.Transform.Forward;

    /// <summary>Cancels all turning after the player has been placed somewhere.</summary>
    public void Reset()
    {
        CancelTurn();
        ResetHeading();
        WantedDirection = heading;
    }

    /// <summary>
    /// Turns the player in this frame: towards the opponent whom he faces, on the spot, or as his clip does.
    /// </summary>
    public void Turn(float clipYaw)
    {
        if (controller.IsDown)
        {
            return;
        }
        if (IsLocked)
        {
            if (controller.MovementOrder.IsSteered)
            {
                controller.Transform.Rotation = Maths.Yaw(Maths.YawOf(heading));
            }
        }
        else if (controller.FacedObject is { } faced)
        {
            controller.TurnTowards(faced.Position);
        }
        else if (
            yaw is { } to
            && (
                !controller.CanPivotWithBall
                || !controller.SpeedControl.IsRunning
                || controller.Speed < SpeedControl.MaxShortPushSpeed
            )
        )
        {
            float off = DegreesTo(to);
            float most = (controller.TurnsQuickly ? QuickDegreesPerSecond : SlowDegreesPerSecond) * Time.Delta;
            RotateBy(Math.Clamp(off, -most, most));
            if (MathF.Abs(off) <= most)
            {
                yaw = null;
            }
        }
        else if (clipYaw != 0)
        {
            RotateBy(clipYaw);
        }
    }

    /// <summary>Returns how many degrees the player would have to turn to reach a yaw, positive to the right.</summary>
    public float DegreesTo(float to) => Maths.DeltaAngle(controller.Transform.Angles.Y, to);

    public void RotateBy(float angle) =>
        controller.Transform.Rotation = Maths.Yaw(controller.Transform.Angles.Y + angle);
}
