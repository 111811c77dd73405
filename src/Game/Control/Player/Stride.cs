namespace Strikora.Control;

/// <summary>How fast he runs. His speed follows what is asked of him over a moment, and his clips follow his speed.</summary>
sealed class Stride(NewPlayerController man)
{
    const float Rest = .01f;
    const float InactiveAfter = 2;

    /// <summary>A run that never reached this speed was only a short push at the stick.</summary>
    public const float ShortPush = .5f;

    // How long he takes to change his speed, in seconds.
    const float acceleration = .15f;
    const float accelerationWBall = .25f;
    const float decceleration = .25f;

    /// <summary>The speed at which he walks.</summary>
    const float walkingMaxSpeed = .15f;

    float change;

    /// <summary>The highest speed since he last stood.</summary>
    float fastest;
    float standingFor;

    /// <summary>0 stands, 1 runs, 2 sprints.</summary>
    public float Speed { get; private set; }
    public bool IsMoving => Speed > Rest;
    public bool IsInactive => standingFor > InactiveAfter;
    public bool IsWalking { get; private set; }

    /// <summary>He has been told to run, and not yet to stop.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The share of his full speed that he may use.</summary>
    public float Share { get; set; } = 1;

    public void Run() => IsRunning = true;

    /// <summary>He has something to do.</summary>
    public void Stir() => standingFor = 0;

    public void Update() => standingFor += IsMoving ? 0 : Time.Delta;

    public void Walk() => IsWalking = true;

    /// <param name="wish">The share of his speed that is asked of him.</param>
    public void Accelerate(float wish)
    {
        float most = man.Breath.IsSprinting && man.Breath.stamina > 0 ? 2 : 1;
        most *= Share;
        most *= man.Player.Haste;
        most *= man.PassRun.UnderHighBall();
        if (man.movementPenaltyWithBall > 0 && man.HasBall)
        {
            most *= man.movementPenaltyWithBall;
        }
        if (man.KeepersRoom.IsReached)
        {
            most = 0; // he would run on the spot
        }
        Approach(wish * (IsWalking ? walkingMaxSpeed : most), man.HasBall ? accelerationWBall : acceleration);
    }

    /// <summary>Nobody asks anything of him.</summary>
    public void Brake() => Approach(0, decceleration);

    void Approach(float speed, float seconds) =>
        Speed = Maths.SmoothDamp(Speed, speed, ref change, seconds, Time.Delta);

    public void Remember()
    {
        if (!IsWalking)
        {
            fastest = MathF.Max(fastest, Speed);
        }
    }

    /// <summary>Whether the run that ends now was only a short push at the stick. It is forgotten then.</summary>
    public bool WasShortPush()
    {
        bool was = fastest is > 0 and < ShortPush;
        fastest = 0;
        return was;
    }

    /// <summary>He is to stop, and slows down.</summary>
    public void End()
    {
        IsRunning = false;
        IsWalking = false;
        fastest = 0;
    }

    /// <summary>He stands at once.</summary>
    public void Halt()
    {
        Speed = 0;
        change = 0;
    }
}
