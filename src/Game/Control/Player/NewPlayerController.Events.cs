using Engine.Animation;

namespace Strikora.Control;

// Handlers of clip events and of state changes.
partial class NewPlayerController
{
    /// <summary>The action has reached its moment of contact: the ball is placed where foot or hand has it now.</summary>
    protected void OnContact()
    {
        _openAction = 0;
        PlaceAnchor();
    }

    [ClipCall]
    public void PassingBall()
    {
        OnContact();
        _isPassing = false;
        _player.FinishPassing();
    }

    [ClipCall]
    public void Pass()
    {
        StopCharacter();
        PassingBall();
    }

    [ClipCall]
    public void ShootingDoneEvent()
    {
        OnContact();
        _isShooting = false;
        _player.FinishShooting();
    }

    [ClipCall]
    public void Shoot()
    {
        if (HasBall)
        {
            StopCharacter();
        }
        ShootingDoneEvent();
    }

    [ClipCall]
    public virtual void PenaltyDoneEvent()
    {
        OnContact();
        _player.FinishShooting();
    }

    [ClipCall]
    public void DoPenaltyKick()
    {
        OnContact();
        _player.FinishShooting();
    }

    [ClipCall]
    public void ThrowinDoneEvent()
    {
        OnContact();
        _player.FinishThrowing();
    }

    [ClipCall]
    public void Throw() => ThrowinDoneEvent();

    [ClipCall]
    public void GK_KickInShoot()
    {
        OnContact();
        _player.FinishGoalKeeperKickin();
    }

    [ClipCall]
    public void TackleDoneEvent() => FinishTackle(false);

    [ClipCall]
    public void Tackle() => FinishTackle(false);

    [ClipCall]
    public void SlideDoneEvent() => FinishTackle(true);

    [ClipCall]
    public void SlideTackle() => FinishTackle(true);

    void FinishTackle(bool slide)
    {
        _openAction = 0;
        _lunge = 0;
        _player.FinishTackling(slide);
    }

    /// <summary>Counts the user's trick for the statistics if an opponent is near.</summary>
    [ClipCall]
    public void Trick()
    {
        if (!UserControls || !HasBall || Match is not { } match || _player.ParentTeam is not { } team)
        {
            return;
        }
        foreach (var opponent in match.OtherTeam(team).Players)
        {
            if (
                opponent is not null
                && (opponent.Position - Position).LengthSquared() < Core.TackleDist * Core.TackleDist
            )
            {
                match.Counting.StatUpdated(team.TeamSide, GameStatType.Trick, true);
                return;
            }
        }
    }

    [ClipCall]
    public void TrickDoneEvent()
    {
        _openAction = 0;
        _player.Lock(false);
        EndTrick();
    }

    [ClipCall]
    public void StoppingDone()
    {
        _speed = 0;
        _tempVelocity = 0;
        animator[Signals.Speed] = 0;
    }

    [ClipCall]
    public void RohDone() => animator[Signals.RohSpeed] = 0;

    // ---- states

    public virtual void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher)
    {
        if (IsAction(hash))
        {
            _openAction = hash;
        }
        if (IsKickOrThrow(hash) || IsInRoh(hash))
        {
            ToggleColliders(false);
        }
    }

    public virtual void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher) { }

    public virtual void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher)
    {
        if (FigureStates.IdleTurns.Has(hash) || FigureStates.RunTurns.Has(hash))
        {
            animator[Signals.Angle] = _angle;
            _direction = 0;
            animator[Signals.Direction] = 0;
            RotatePlayer(_angle, rotSpeed);
            animator.Set(Signals.WaitForTurn, false);
            return;
        }
        if (IsInRoh(hash))
        {
            animator[Signals.RohSpeed] = 0;
        }
        if (IsKickOrThrow(hash) || IsInRoh(hash))
        {
            ToggleColliders(true);
        }
        if (hash == _openAction)
        {
            AbortAction();
        }
    }

    bool IsKickOrThrow(int hash) => IsPassing(hash) || IsShooting(hash) || IsInThrowin(hash);

    protected virtual bool IsAction(int hash) =>
        (hash != FigureStates.ThrowReady && IsKickOrThrow(hash))
        || IsInRoh(hash)
        || IsTrick(hash)
        || FigureStates.Tackles.Has(hash);

    /// <summary>Unlocks a player whose action ended before its moment of contact. He keeps the ball.</summary>
    void AbortAction()
    {
        _openAction = 0;
        _isPassing = false;
        _isShooting = false;
        _lunge = 0;
        EndTrick();
        _player.SafeUnlock();
    }
}
