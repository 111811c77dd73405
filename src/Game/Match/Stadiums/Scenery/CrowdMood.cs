using Engine.Sound;

namespace Strikora.Match;

/// <summary>
/// Controls how many spectators jump: more when the ball is near a goal. After a goal, one team's supporters jump and
/// the others sit down.
/// </summary>
sealed class CrowdMood : Component
{
    const float JumpingFractionWhenCalm = .22f;
    const float JumpingFractionWhenTense = .62f;
    const float JumpingFractionWhenDisappointed = .04f;
    const float TensionStartX = 64;
    const float CelebrationSeconds = 7;
    const float JumpingFractionRisePerSecond = 2.5f;
    const float JumpingFractionFallPerSecond = .35f;
    const float CheerVolume = .7f;

    // Change of the cheering's volume per second. Cheering fades in slowly while the roar after the goal ends, and
    // fades out quickly when play goes on.
    const float CheerVolumeRisePerSecond = .2f;
    const float CheerVolumeFallPerSecond = 1.4f;

    SpectatorsRenderer spectators = null!;
    float celebrationSecondsLeft;
    bool isHomeCelebrating;
    bool wasBallInGoal;

    public CrowdSprites? Picture { get; set; }

    public required BaseCrowd Crowd { get; init; }

    /// <summary>A sound loop that plays as long as the players celebrate.</summary>
    public required AudioSource CheeringSound { get; init; }

    protected override void OnWake() => spectators = Get<SpectatorsRenderer>()!;

    protected override void OnUpdate()
    {
        celebrationSecondsLeft = MathF.Max(0, celebrationSecondsLeft - Time.Delta);
        if (Ball.Instance is not { } ball)
        {
            return;
        }
        var at = ball.Position;
        bool isInGoal = IsBallInGoal(at);
        bool isCupLifted = Game.Instance is { IsTrophyCelebration: true };
        if (isCupLifted)
        {
            StartCelebration(GameInfo.Instance.HomeTeamIsPc);
        }
        else if (isInGoal && (celebrationSecondsLeft == 0 || !wasBallInGoal))
        {
            StartCelebration(IsGoalForHomeTeam(ball));
        }
        else if (!isInGoal && GameBase.Current is { CanAcceptBall: true })
        {
            celebrationSecondsLeft = 0; // play goes on, so the celebration is over
        }
        wasBallInGoal = isInGoal;
        float tension = Maths.Lerp(
            JumpingFractionWhenCalm,
            JumpingFractionWhenTense,
            (MathF.Abs(at.X) - TensionStartX) / (PitchDimensions.HalfLength - TensionStartX)
        );
        var (home, guests) =
            celebrationSecondsLeft == 0 ? (tension, tension)
            : isHomeCelebrating ? (1, JumpingFractionWhenDisappointed)
            : (JumpingFractionWhenDisappointed, 1);
        spectators.JumpingFractions = new(
            StepJumpingFraction(spectators.JumpingFractions.X, home),
            StepJumpingFraction(spectators.JumpingFractions.Y, guests)
        );
        UpdateCheeringSound(isCupLifted || (isInGoal && Game.Instance is { IsWaitingForTap: true }));
    }

    /// <summary>
    /// Whether the ball is in a goal. The space behind the net, where shots over the bar land, doesn't count.
    /// </summary>
    static bool IsBallInGoal(Vector3 ball) =>
        MathF.Abs(ball.X) - PitchDimensions.HalfLength
            is > PitchDimensions.GoalHalfThickness
                and < GoalDimensions.NetDepthAtBottom
        && MathF.Abs(ball.Z) < PitchDimensions.GoalWidth / 2
        && ball.Y < PitchDimensions.GoalHeight;

    /// <summary>
    /// Whether the home team has scored. In a shoot-out or a level, both teams may use the same goal, so this depends on who
    /// has kicked.
    /// </summary>
    static bool IsGoalForHomeTeam(Ball ball) =>
        Game.Instance switch
        {
            null => ball.PreviousOwner is not { ParentTeam.IsPlayerControlled: false },
            { IsPenaltyShootout: true, SetPieces.Taker: { } kicker } match => kicker.ParentTeam == match.teamA,
            var match => match.teamA.FieldSide != (ball.Position.X < 0 ? FieldSide.Left : FieldSide.Right),
        };

    void UpdateCheeringSound(bool celebrates)
    {
        bool on = celebrates && Crowd.IsAudible;
        if (on && !CheeringSound.IsPlaying)
        {
            CheeringSound.Play();
        }
        else if (!on && CheeringSound.Volume == 0)
        {
            CheeringSound.Stop();
        }
        CheeringSound.Volume = Maths.MoveTowards(
            CheeringSound.Volume,
            on ? CheerVolume : 0,
            (on ? CheerVolumeRisePerSecond : CheerVolumeFallPerSecond) * Time.UnscaledDelta
        );
    }

    public void StartCelebration(bool isForHomeTeam)
    {
        celebrationSecondsLeft = CelebrationSeconds;
        isHomeCelebrating = isForHomeTeam;
    }

    static float StepJumpingFraction(float current, float target) =>
        Maths.MoveTowards(
            current,
            target,
            (target > current ? JumpingFractionRisePerSecond : JumpingFractionFallPerSecond) * Time.Delta
        );

    protected override void OnDestroyed() => Picture?.Dispose();
}
