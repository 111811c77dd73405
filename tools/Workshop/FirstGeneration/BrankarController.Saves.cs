using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

// Saves: dives, catches and the dive at an attacker's feet.
partial class BrankarController
{
    // Values of the parameter "gk_action_type", which choose the state of a save.
    public const int GkActionTypeGround = 1;
    public const int GkActionTypeJump = 2;
    public const int GkActionTypeDefault = 3;
    public const int GkActionTypeGroundStop = 4;
    public const int GkActionTypeJumpStop = 5;
    public const int GkActionTypeDefaultStop = 6;
    public const int GkActionTypeDiveGround = 7;
    public const int GkActionTypeDive = 8;

    // Highest random numbers (0 to 99) with which the goalkeeper still chooses the correct side.
    const int PenaltyHitChance = 25;
    const int MatchHitChance = 40;
    const int MaxMatchHitChance = 75;

    // Squared distances in units of a near and a far kick. The farther the kick, the better the goalkeeper's chance.
    const float NearKickDistanceSquared = 225;
    const float FarKickDistanceSquared = 10000;

    const float PickGroundHeightMax = 1.35f;
    const float MaxChestHighCatchHeight = 4;
    const float NoHeightLimit = 100;
    const float ZakrokMaxDistanceMag = 25;

    /// <summary>Factor by which the next dive is stretched sideways, so that it reaches the ball.</summary>
    float _proceduralDistance;

    static bool IsFacingPenalty =>
        Match?.State == GameState.PenaltyAttacking || Level?.Mode == PratciseGameMode.PenaltyAttacking;

    public void SetFocusPoint(Vector3 f, float timeToGoal, bool isGoal, bool cezBranu)
    {
        if (CompleteBlock || (!isGoal && !IsFacingPenalty))
        {
            return;
        }
        _hasFocusPoint = cezBranu;
        if (cezBranu)
        {
            RemoveTarget();
        }
        bool misses = ChoosesWrongSide();
        bool toLeft = Side == FieldSide.Left ? f.Z > Position.Z : f.Z < Position.Z;
        if (!misses && !isGoal)
        {
            animator.Set(PlaysMirrored, toLeft);
            Play(LookAfterBall);
            return;
        }
        ResetMovementParameters();
        const float QuarterGoal = PitchDimensions.GoalWidth / 4;
        float aside = MathF.Abs(f.Z - Position.Z);
        if (misses || aside > QuarterGoal)
        {
            var dive = f.Y > PitchDimensions.GoalHeight / 2 ? Dive : DiveAlongGround;
            HandleDiveAnimation(
                dive,
                misses ? 0 : timeToGoal,
                misses ? QuarterGoal : aside,
                mirrored: toLeft != misses
            );
            return;
        }
        MovePlayerTo(Position with { Z = f.Z }, allowSprint: false, isDirection: false);
        if (GetAnimationByBallY(f.Y, stopAnimation: false, NoHeightLimit) is { } pick)
        {
            Run(HandleAnimation(pick, timeToGoal, toLeft));
        }
    }

    bool ChoosesWrongSide()
    {
        if (IsFacingPenalty)
        {
            return GameRandom.Range(0, 100) > PenaltyHitChance;
        }
        bool canErr =
            (Match is null && Level is null)
            || Match?.State == GameState.Match
            || Level?.Mode == PratciseGameMode.FreeKick;
        if (!canErr)
        {
            return false;
        }
        float factor = Ball.Instance is { } ball
            ? hitChanceCurve.ValueAt(
                Maths.InverseLerp(
                    NearKickDistanceSquared,
                    FarKickDistanceSquared,
                    Vector3.DistanceSquared(ball.Position, Position)
                )
            )
            : 1;
        return GameRandom.Range(0, 100) > (int)Maths.Lerp(MatchHitChance, MaxMatchHitChance, factor);
    }

    /// <summary>
    /// Returns the clip for catching a ball at this height, or null if the ball is not below <paramref name="max"/>. With
    /// <paramref name="stopAnimation"/>, the goalkeeper catches it while standing.
    /// </summary>
    static TriggerParameter? GetAnimationByBallY(float y, bool stopAnimation, float max) =>
        y switch
        {
            _ when y >= max => null,
            < PickGroundHeightMax => stopAnimation ? CatchLowStanding : CatchLow,
            < MaxChestHighCatchHeight => stopAnimation ? CatchChestHighStanding : CatchChestHigh,
            _ => stopAnimation ? CatchHighStanding : CatchHigh,
        };

    void HandleDiveAnimation(TriggerParameter dive, float timeToGoal, float distance, bool mirrored)
    {
        // Without this, the side step would go on setting `PlaysMirrored` in every frame, and could turn the dive to the wrong
        // side.
        StopCharacter();
        _isLocked = true;
        var record = GetAnimationByHash(dive.Hash);
        _proceduralDistance = record is { BaseDistanceUnit: > 0 } ? distance / record.BaseDistanceUnit : 1;
        Run(SetTriggerAfterTime(SecondsBeforeSave(dive, timeToGoal), dive, mirrored));
    }

    /// <summary>Plays a dive after a delay, even if the ball has been cleared by then.</summary>
    IEnumerator<Wait> SetTriggerAfterTime(float time, TriggerParameter trigger, bool mirrored)
    {
        if (time > 0)
        {
            yield return Wait.Seconds(time);
        }
        animator.Set(PlaysMirrored, mirrored);
        Play(trigger);
    }

    IEnumerator<Wait> HandleAnimation(TriggerParameter pick, float timeToGoal, bool mirrored)
    {
        if (SecondsBeforeSave(pick, timeToGoal) is > 0 and var time)
        {
            yield return Wait.Seconds(time);
        }
        animator.Set(PlaysMirrored, mirrored);
        PlayGkAnimationByHash(pick);
    }

    /// <summary>Returns the seconds to wait before a save, so that the hands meet the ball in time.</summary>
    float SecondsBeforeSave(TriggerParameter state, float timeToGoal) =>
        GetAnimationByHash(state.Hash) is { } record ? timeToGoal - record.EventTime : 0;

    void PlayGkAnimationByHash(TriggerParameter pick)
    {
        if (GetAnimationByHash(pick.Hash) is { TypeParam: > 0 } record)
        {
            animator[KeeperActionType] = record.TypeParam;
            Play(KeeperAction);
        }
        else
        {
            Play(pick);
        }
    }

    public void GrabBall(float y)
    {
        if (GetAnimationByBallY(y, stopAnimation: true, NoHeightLimit) is { } pick)
        {
            _isLocked = true;
            _isAnimating = true;
            PlayGkAnimationByHash(pick);
        }
    }

    public void JumpLeft() => HandleJumpByInput(mirror: false);

    public void JumpRight() => HandleJumpByInput(mirror: true);

    /// <summary>
    /// A goalkeeper who is stepping aside dives high, and the faster the step, the farther the dive. A standing goalkeeper
    /// dives along the ground.
    /// </summary>
    void HandleJumpByInput(bool mirror)
    {
        const float MinHighDiveStep = .5f;
        const float ShortestHighDive = 3;
        const float LongestHighDive = 6;
        const float GroundDiveLength = 5;
        if (_isLocked || _ballOwner.HasBall)
        {
            return;
        }
        float step = MathF.Abs(animator[SidewaysMovement]);
        if (step > MinHighDiveStep)
        {
            float length = Maths.Lerp(ShortestHighDive, LongestHighDive, Maths.InverseLerp(MinHighDiveStep, 1, step));
            HandleDiveAnimation(Dive, 0, length, mirror);
        }
        else
        {
            HandleDiveAnimation(DiveAlongGround, 0, GroundDiveLength, mirror);
        }
    }

    /// <summary>Zákrok (save): dives at the feet of the player with the ball, or picks up a free ball.</summary>
    void DoZakrok(Ball ball)
    {
        if (ball.HasOwner)
        {
            _isLocked = true;
            Play(DiveAtFeet);
        }
        else if (GetAnimationByBallY(ball.Position.Y, stopAnimation: true, PickGroundHeightMax) is { } pick)
        {
            _isLocked = true;
            PlayGkAnimationByHash(pick);
        }
    }

    void DoPickFromGround()
    {
        _isLocked = true;
        animator[KeeperActionType] = GkActionTypeGroundStop;
        Play(KeeperAction);
    }

    [ClipEventHandler]
    public void Zakrok()
    {
        _isLocked = false;
        if (_ballOwner.HasBall || BallInReach is not { } ball)
        {
            return;
        }
        if (ball.Owner is { } owner)
        {
            if (owner.ParentTeam == _ballOwner.ParentTeam || !owner.CanBeTackled)
            {
                return;
            }
            owner.GiveBall(null);
            owner.Controller.Stagger(slide: false);
        }
        _ballOwner.GiveBall(ball, toHands: true);
    }

    [ClipEventHandler]
    public void PickFromGround()
    {
        _isLocked = false;
        if (Ball.Instance is not { HasOwner: false })
        {
            return;
        }
        if (BallInReach is { } ball)
        {
            _ballOwner.GiveBall(ball, toHands: true);
        }
        else
        {
            _returnAfterFinish = true;
        }
    }

    Ball? BallInReach =>
        Ball.Instance is { IsOut: false } ball
        && Vector3.DistanceSquared(ball.Position, Position) < ZakrokMaxDistanceMag
            ? ball
            : null;

    public override ProceduralAnimation? GetAnimationByHash(int hash) =>
        ProceduralAnimation.Find(proceduralAnimations, hash) ?? base.GetAnimationByHash(hash);

    public override float GetEventTime(Clip clip, float clipSpeed) => ProceduralAnimation.ContactTime(clip, clipSpeed);

    void SetBallContactTimes()
    {
        foreach (var record in proceduralAnimations)
        {
            record.UpdateHash();
            var clip = animator.Machine.Clips.FirstOrDefault(c => c.Name == record.ClipName);
            if (!record.HasEventTime && clip is not null)
            {
                record.SetEventTime(GetEventTime(clip, record.Speed));
            }
        }
    }
}
