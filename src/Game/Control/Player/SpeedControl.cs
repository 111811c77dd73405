namespace Strikora.Control;

/// <summary>
/// Controls how fast a player runs. His speed approaches what is asked of him within a moment, and his clips follow his
/// speed.
/// </summary>
sealed class SpeedControl(NewPlayerController controller)
{
    const float StandingSpeed = .01f;
    const float InactiveAfterSeconds = 2;

    /// <summary>Speed that a run must reach. If it doesn't, it was only a short push of the stick.</summary>
    public const float ShortPushSpeed = .5f;

    // Seconds in which a player changes his speed: without the ball, with it, and when he stops.
    const float acceleration = .15f;
    const float accelerationWBall = .25f;
    const float decceleration = .25f;

    /// <summary>Speed of a walking player.</summary>
    const float walkingMaxSpeed = .15f;

    float speedChange;

    /// <summary>Highest speed since the player last stood.</summary>
    float highestSpeed;
    float secondsStanding;

    /// <summary>The player's speed: 0 stands, 1 runs, 2 sprints.</summary>
    public float Speed { get; private set; }
    public bool IsMoving => Speed > StandingSpeed;
    public bool IsInactive => secondsStanding > InactiveAfterSeconds;
    public bool IsWalking { get; private set; }

    /// <summary>Whether the player has been told to run, and not yet to stop.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Fraction (0 to 1) of his full speed that the player may use.</summary>
    public float MaxSpeedFraction { get; set; } = 1;

    public void Run() => IsRunning = true;

    /// <summary>Restarts the time after which a standing player counts as inactive.</summary>
    public void ResetInactivity() => secondsStanding = 0;

    public void Update() => secondsStanding += IsMoving ? 0 : Time.Delta;

    public void Walk() => IsWalking = true;

    /// <param name="wish">Fraction of his speed that is asked of the player.</param>
    public void Accelerate(float wish)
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
            most = 0; // the player would run on the spot
        }
        Approach(wish * (IsWalking ? walkingMaxSpeed : most), controller.HasBall ? accelerationWBall : acceleration);
    }

    /// <summary>Slows the player down, because nothing is asked of him.</summary>
    public void Brake() => Approach(0, decceleration);

    void Approach(float speed, float seconds) =>
        Speed = Maths.SmoothDamp(Speed, speed, ref speedChange, seconds, Time.Delta);

    public void NoteHighestSpeed()
    {
        if (!IsWalking)
        {
            highestSpeed = MathF.Max(highestSpeed, Speed);
        }
    }

    /// <summary>
    /// Whether the run that ends now was only a short push of the stick. Afterwards a new run is measured.
    /// </summary>
    public bool WasShortPush()
    {
        bool was = highestSpeed is > 0 and < ShortPushSpeed;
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

    /// <summary>Stops the player at once.</summary>
    public void Halt()
    {
        Speed = 0;
        speedChange = 0;
    }
}
