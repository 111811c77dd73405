using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

// The goalkeeper's kicks, and what happens when an animation state begins or ends.
partial class BrankarController
{
    /// <summary>Free distance in units that must remain beyond the end of a dive.</summary>
    const float FreeDistanceBeyondDive = 4;

    bool _mirrored;
    bool _inHandsForced;
    bool _returnAfterFinish;

    public void KickinFromGround() => _isKickinFromGround = true;

    public override void Stagger(bool slide)
    {
        _isLocked = true;
        base.Stagger(slide);
    }

    public override void ShootBall(bool fromGround)
    {
        if (_ballOwner.IsDummy)
        {
            CompleteKick(fromGround);
            return;
        }
        _isLocked = true;
        if (!fromGround)
        {
            ResetRotation();
        }
        Play(fromGround ? GroundKick : Punt);
    }

    /// <summary>Takes a goal kick, the goalkeeper's only set piece, with its own animation.</summary>
    public override void PenaltyAnim() => ShootBall(fromGround: true);

    [ClipEventHandler]
    public void ShootHands() => CompleteKick(fromGround: false);

    [ClipEventHandler]
    public void ShootGround() => CompleteKick(fromGround: true);

    void CompleteKick(bool fromGround)
    {
        _player?.ShootFinished(fromGround, pass: false);
        (_ballOwner as Brankar)?.ShootFinished(fromGround);
    }

    public override void ChangeBallAnchor(bool inHands) =>
        base.ChangeBallAnchor(animator.AppliesRootMotion ? _inHandsForced : inHands);

    public override void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher)
    {
        _isAnimating = true;
        if (!IsKeeperState(dispatcher))
        {
            base.AnimatorStateEntered(hash, dispatcher);
            return;
        }
        _hashStack.Add(hash);
        _blockInput = dispatcher.blockInput;
        _mirrored = animator.Is(PlaysMirrored);
        _inHandsForced = hash == DiveAtFeet.Hash;
        RememberStartPosition();
        if (hash == Dive.Hash || hash == DiveAlongGround.Hash)
        {
            KeepDiveOnPitch();
        }
        if (GetSaveCollider(hash) is { } reach)
        {
            reach.Enabled = true;
        }
        if (!UsesBodyCollider(hash))
        {
            ToggleColliders(false);
        }
        SetRootMotion(dispatcher.keepRootMotion, inHands: true);
    }

    /// <summary>Redirects a dive that would end behind the goal line, so that it goes along the goal line.</summary>
    void KeepDiveOnPitch()
    {
        var direction = _mirrored ? -rightOffset : rightOffset;
        if (
            !Physics.RayCast(
                startPosition,
                direction,
                _proceduralDistance + FreeDistanceBeyondDive,
                zaBranouMask,
                out _,
                includeTriggers: true
            )
        )
        {
            return;
        }
        float end = Side == FieldSide.Right ? 1 : -1;
        forwardOffset = Vector3.UnitX * end;
        rightOffset = Vector3.UnitZ * end;
    }

    public override void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher)
    {
        if (!IsKeeperState(dispatcher))
        {
            base.AnimatorStateUpdate(hash, normalizedTime, dispatcher);
        }
        else if (dispatcher.proceduralUpdate && normalizedTime <= 1 && GetAnimationByHash(hash) is { } record)
        {
            Position = GetPositionOnCurves(
                record,
                normalizedTime,
                _mirrored ? -_proceduralDistance : _proceduralDistance
            );
        }
    }

    public override void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher)
    {
        bool isLast = _hashStack.Count <= 1;
        if (isLast)
        {
            _isAnimating = false;
            // Unlocks the goalkeeper even if the state was interrupted before its clip could do so.
            _isLocked &= hash == LookAfterBall.Hash;
        }
        if (IsKeeperState(dispatcher))
        {
            ExitKeeperState(hash);
        }
        else
        {
            base.AnimatorStateExited(hash, dispatcher);
        }
        CheckPositionAfterAnimation(hash);
    }

    void ExitKeeperState(int hash)
    {
        _hashStack.Remove(hash);
        _hasFocusPoint = false;
        if (_ballOwner.HasBall)
        {
            RemoveTarget();
        }
        if (IsKeeperKick(hash))
        {
            _isKickinFromGround = false;
        }
        if (hash == DiveAtFeet.Hash)
        {
            ResetRotation();
        }
        GetSaveCollider(hash)?.Enabled = _hashStack.Contains(hash);
        if (_hashStack is [.., var newest])
        {
            // The newer state has interrupted this one, and decides which colliders are on.
            ToggleColliders(UsesBodyCollider(newest));
            return;
        }
        _blockInput = false;
        _inHandsForced = false;
        ToggleColliders(true);
        SetRootMotion(_rootMotionIsDefault, inHands: true);
        animator.Set(PlaysMirrored, false);
        bool isOpenPlay = Match is { State: GameState.Match, IsPlaying: true } || (Level is not null && !IsPenalty);
        if (GetAnimationByHash(hash) is { KickinAfterFinish: true } && !_ballOwner.HasBall && !_hasFocus && isOpenPlay)
        {
            WalkToBasePosition();
        }
    }

    void CheckPositionAfterAnimation(int hash)
    {
        bool lostOut = (hash == DiveAtFeet.Hash || hash == Stumble.Hash) && !_ballOwner.HasBall;
        bool playedBall = IsKeeperKick(hash) || hash == Shot.Hash || hash == PassLeft.Hash || hash == PassRight.Hash;
        bool isFree = !_ballOwner.IsPlayerControlled && !_hasFocus && Match is null or { IsPlaying: true };
        if ((lostOut || playedBall || _returnAfterFinish) && isFree)
        {
            WalkToBasePosition();
        }
        _returnAfterFinish = false;
    }

    /// <summary>
    /// Whether this class handles the state. The base class handles all turns, since only it resumes the run after a turn.
    /// </summary>
    bool IsKeeperState(AnimatorDispatcher dispatcher) =>
        dispatcher.goalkeeperMode || (_gkMode && !dispatcher.pauseMovementUpdate);

    bool UsesBodyCollider(int hash) => GetSaveCollider(hash) is null && !IsKeeperKick(hash);

    /// <summary>
    /// Returns the collider that catches the ball during a dive or jump, in place of the goalkeeper's body.
    /// </summary>
    Collider? GetSaveCollider(int hash)
    {
        if (hash == CatchHigh.Hash || hash == CatchHighStanding.Hash)
        {
            return jumpCollider;
        }
        if (hash == DiveAlongGround.Hash)
        {
            return diveGroundCollider;
        }
        return hash == Dive.Hash ? diveCollider : null;
    }
}
