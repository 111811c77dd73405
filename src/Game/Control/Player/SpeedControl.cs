namespace Strikora.Control;

/// <summary>
/// Controls how fast a player runs. His speed approaches the requested speed within a moment, and his clips follow it.
/// </summary>
sealed class SpeedControl(NewPlayerController controller)
{
    const float MaxStandingSpeed = .01f;
    const float InactiveAfterSeconds = 2;

    /// <summary>If a run never gets faster than this (1 is full speed), the user only pushed the stick briefly.</summary>
    public const float MaxShortPushSpeed = .5f;

    // Seconds in which a player changes his speed: without the ball, with it, and when he stops.
    const float acceleration = .15f;
    const float accelerationWBall = .25f;
    const float decceleration = .25f;

    /// <summary>Speed of a walking player. A run has speed 1.</summary>
    const float walkingMaxSpeed = .15f;

    float speedChangePerSecond;

    /// <summary>Highest speed since the player last stood.</summary>
    float highestSpeed;
    float secondsStanding;

    /// <summary>The player's speed: 0 stands, 1 runs, 2 sprints.</summary>
    public float Speed { get; private set; }
    public bool IsMoving => Speed > MaxStandingSpeed;
    public bool IsInactive => secondsStanding > InactiveAfterSeconds;
    public bool IsWalking { get; private set; }

    /// <summary>Whether the player has been told to run, and not yet to stop.</summary>
    public bool IsRunning { get; private set; }

    public float MaxSpeedFraction { get; set; } = 1;

    public void Run() => IsRunning = true;

    /// <summary>Restarts the time after which a standing player counts as inactive.</summary>
    public void ResetInactivity() => secondsStanding = 0;

    public void Update() => secondsStanding += IsMoving ? 0 : Time.Delta;

    public void Walk() => IsWalking = true;

    /// <param name="speedFraction">The requested speed, as a fraction of the player's full speed.</param>
    public void Accelerate(float speedFraction)
    {
        float most = controller.SprintStamina.IsSprinting && controller.SprintStamina.stamina > 0 ? 2 : 1;
        most *= MaxSpeedFraction;
        most *= controller.Player.SpeedFraction;
        most *= controller.RunToPass.HighBallSpeedFraction();
        if (controller.movementPenaltyWithBall > 0 && controller.HasBall)
        {
            most *= controller.movementPenaltyWithBall;
        }
        if (controller.KeeperDistanceRule.IsAtMinDistance)
        {
            most = 0; // at a higher speed, the player would run on the spot
        }
        ApproachSpeed(
            speedFraction * (IsWalking ? walkingMaxSpeed : most),
            controller.HasBall ? accelerationWBall : acceleration
        );
    }

    /// <summary>Slows the player down while nothing makes him run.</summary>
    public void Brake() => ApproachSpeed(0, decceleration);

    void ApproachSpeed(float speed, float seconds) =>
        Speed = Maths.SmoothDamp(Speed, speed, ref speedChangePerSecond, seconds, Time.Delta);

    public void NoteHighestSpeed()
    {
        if (!IsWalking)
        {
            highestSpeed = MathF.Max(highestSpeed, Speed);
        }
    }

    /// <summary>Whether the run that ends now was only a short push of the stick. Starts measuring the next run.</summary>
    public bool WasShortPush()
    {
        bool was = highestSpeed is > 0 and < MaxShortPushSpeed;
        highestSpeed = 0;
        return was;
    }

    /// <summary>Ends the run. The player then slows down.</summary>
    public void EndRun()
    {
        IsRunning = false;
        IsWalking = false;
        highestSpeed = 0;
    }

    public void Halt()
    {
        Speed = 0;
        speedChangePerSecond = 0;
    }
}
