using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

// Kicks, tackles, tricks and emotions, and the callbacks from their clips at the moment of contact.
partial class PlayerController : ITriggerListener
{
    protected bool _celebrateRun;
    bool _isSpecialMove;
    float _remainingTrickCooldown;
    int _lastTrick;

    public override void ShootAnim(Vector3 target) => Play(Shot);

    public override void PenaltyAnim() => Play(SetPiece);

    public override void PassAnim(Vector3 target, float angle)
    {
        Sprint(false);
        Play(angle > 0 ? PassRight : PassLeft);
    }

    public override void TackleAnim(bool slide)
    {
        Sprint(false);
        Play(slide ? Slide : StandingTackle);
    }

    public override void ThrowAnim(Vector3 target, bool start)
    {
        LookAt(target);
        animator.Set(Running, false);
        Play(ThrowIn);
    }

    public override void Stagger(bool slide)
    {
        if (slide)
        {
            StopCharacter(stopNav: true, force: true);
        }
        Play(slide ? Fall : Stumble);
    }

    public override void ForceStopAnimations() => animator.SetTrigger(AbortAction);

    protected void Play(TriggerParameter action)
    {
        SetAnimationSpeed(1);
        animator.Reset(AbortAction);
        animator.SetTrigger(action);
    }

    public override bool SpecialMoveAnim()
    {
        if (_remainingTrickCooldown > 0 || _isSpecialMove)
        {
            return false;
        }
        Sprint(false);
        SetAnimationSpeed(1);
        _isSpecialMove = true;
        _wasStopped = false;
        _stopTimerRunning = false;
        int trick;
        do
        {
            trick = GameRandom.Range(1, TrickStateNames.Length + 1);
        } while (trick == _lastTrick);
        _lastTrick = trick;
        animator.Reset(AbortAction);
        animator[TrickNumber] = trick;
        return true;
    }

    void EndTrick()
    {
        _isSpecialMove = false;
        animator[TrickNumber] = 0;
        _ballOwner.Lock(false);
        _remainingTrickCooldown = Core.TrickCooldown;
    }

    void UpdateTrickCooldown() => _remainingTrickCooldown = MathF.Max(0, _remainingTrickCooldown - Time.Delta);

    public override void Cry(bool c, bool rootMotion, int animId)
    {
        DropBall();
        SetAnimationSpeed(1);
        animator.Set(Protest, c && rootMotion);
        animator.Set(ProtestInPlace, c && !rootMotion);
    }

    public override void Celebrate(bool c, bool run, float offset)
    {
        if (c)
        {
            DropBall();
        }
        SetAnimationSpeed(1);
        _celebrateRun = c && run;
        animator.Set(RunningCheer, _celebrateRun);
        animator.Set(KeeperCheer, false);
        animator.Set(StandingCheer, c && !run);
    }

    public override void Stretch(bool s)
    {
        SetAnimationSpeed(1);
        animator.Set(WarmUp, s);
    }

    void DropBall()
    {
        if (_ballOwner.HasBall)
        {
            _ballOwner.GiveBall(null);
        }
    }

    public override void GiveBall(bool b, bool inHands)
    {
        if (b)
        {
            _gotLookDirection = false;
        }
        animator.Set(CarriesBall, b);
    }

    public override void ChangeBallAnchor(bool inHands)
    {
        var atFeet = animator.AppliesRootMotion ? ballAnchorRootMotion : ballAnchorNoRootMotion;
        _ballOwner.Ball?.Parent = inHands ? ballAnchorHands : atFeet;
    }

    public void OnTriggerEnter(Collider own, Collider other) => TryObtainBall(other);

    /// <summary>
    /// Lets the player take a ball that has almost stopped, since taking it may not have been allowed yet when the touch
    /// began.
    /// </summary>
    public void OnTriggerStay(Collider own, Collider other)
    {
        if (Ball.Instance is { IsMovingAI: false })
        {
            TryObtainBall(other);
        }
    }

    void TryObtainBall(Collider other)
    {
        if (other.Object.Layer != Layers.Ball || _ballOwner.HasBall || Type == FieldObjectType.Goalkeeper)
        {
            return;
        }
        bool isFree = Match is null || (Match.IsPlaying && Ball.Instance is { HasOwner: false });
        if (Match?.State != GameState.MatchPreview && (Level?.CanAcceptBall ?? isFree))
        {
            ObtainBall();
        }
    }

    public void ObtainBall()
    {
        if (Ball.Instance is not { } ball || !ball.CanCatch(_ballOwner))
        {
            return;
        }
        if (ball.HasOwner && Match?.GameSettings is { AllowTackle: false })
        {
            return;
        }
        ball.Stop();
        ball.Owner?.GiveBall(null);
        _ballOwner.GiveBall(ball);
    }

    [ClipEventHandler]
    public void Pass()
    {
        StopCharacter();
        _player?.FinishPassing();
    }

    [ClipEventHandler]
    public void Shoot()
    {
        if (_ballOwner.HasBall)
        {
            StopCharacter();
        }
        _player?.FinishShooting();
    }

    [ClipEventHandler]
    public void DoPenaltyKick() => _player?.FinishShooting();

    [ClipEventHandler]
    public void Throw() => _player?.FinishThrowing();

    [ClipEventHandler]
    public void Tackle() => _player?.FinishTackling(slide: false);

    [ClipEventHandler]
    public void SlideTackle() => _player?.FinishTackling(slide: true);
}
