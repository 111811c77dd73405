using Engine.Animation;

namespace Strikora.Control;

/// <summary>Adjusts the length and direction of a tackler's step so that his foot meets the ball.</summary>
sealed class TackleLunge(NewPlayerController controller)
{
    // Data of the recorded tackles: seconds until the foot meets the ball, units covered until then, and reach of the leg in
    // units.
    static readonly (float contact, float way, float leg) standingTackleData = (.30f, 4.5f, 1.5f);
    static readonly (float contact, float way, float leg) slidingTackleData = (.35f, 5, 2.6f);

    // Distances in units from the player's root to the centre of the ball that his boot touches.
    const float StandingReach = 1.85f;
    const float SlidingReach = 2.9f;

    const float MinDistanceFactor = .2f;
    const float MaxDistanceFactor = 1.3f;
    const float TurnSpeed = 14;
    const float MaxTurnDegrees = 40;

    Vector3 target;

    /// <summary>Fraction of the recorded distance that the player covers; 0 while he doesn't tackle.</summary>
    float distanceFactor;

    /// <summary>Whether a tackle is under way and the foot hasn't met or missed the ball yet.</summary>
    public bool IsActive => distanceFactor > 0;
    public bool IsSlide { get; private set; }

    /// <summary>Distance in units from the player to the visible ball when his foot meets it.</summary>
    public float ReachDistance => IsSlide ? SlidingReach : StandingReach;

    /// <summary>Seconds until the player's foot meets the ball.</summary>
    public float SecondsToContact =>
        FigureStates.Tackles.Has(controller.animator.Seen(FigureLayer.WithoutBall).Hash)
            ? controller.animator.SecondsToEvent(FigureLayer.WithoutBall, FigureStates.ContactEvents)
            : standingTackleData.contact;

    public void Begin(bool slide)
    {
        if (Ball.Instance is not { } ball)
        {
            return;
        }
        IsSlide = slide;
        var (contact, way, leg) = slide ? slidingTackleData : standingTackleData;
        target = ball.Position;
        if (ball.Owner is { Controller: { } carrier })
        {
            target += carrier.Transform.Forward * MathF.Min(2, carrier.Speed) * PitchDimensions.RunningSpeed * contact;
        }
        distanceFactor = Math.Clamp(
            ((target - controller.Position).Flat().Length() - leg) / way,
            MinDistanceFactor,
            MaxDistanceFactor
        );
    }

    public void End() => distanceFactor = 0;

    /// <summary>
    /// Turns a tackler to the ball, and returns his adjusted movement in this frame. Null if the player doesn't tackle.
    /// </summary>
    public Vector3? GuideStep(Animator figure, Vector3 movement)
    {
        if (distanceFactor == 0 || !FigureStates.Tackles.Has(figure.Seen(FigureLayer.WithoutBall).Hash))
        {
            return null;
        }
        float off = Math.Clamp(
            controller.Turning.DegreesTo(Maths.YawOf(target - controller.Position)),
            -MaxTurnDegrees,
            MaxTurnDegrees
        );
        controller.Turning.RotateBy(off * MathF.Min(1, TurnSpeed * Time.Delta));
        return movement * distanceFactor;
    }
}
