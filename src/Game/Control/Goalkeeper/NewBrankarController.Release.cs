using Engine.Animation;

namespace Strikora.Control;

// The ball in his hands, and back into play.
partial class NewBrankarController
{
    const float ForcedPower = .47f;

    float inHandsTime;
    bool _ballIsInHands;

    public void KickinFromGround() => _isKickinFromGround = true;

    /// <summary>Before a goal kick he stands upright: no shot can come.</summary>
    protected override float Bearing => _isKickinFromGround ? 2 : base.Bearing;

    public override void GiveBall(bool b, bool inHands)
    {
        base.GiveBall(b, inHands);
        if (!HasBall)
        {
            _ballIsInHands = false;
            return;
        }
        RemoveTarget();
        if (!_hasTarget || _player.IsPlayerControlled)
        {
            return;
        }
        // On his way home he would never be ready to release it.
        StopCharacter();
        _hadTarget = true;
    }

    public override void ChangeBallAnchor(bool inHands)
    {
        if (!HasBall)
        {
            return;
        }
        _ballIsInHands = false;
        AttachBall(_player.Ball!, inHands ? ballAnchorLeftHand : ballAnchorRootMotion);
        if (!inHands)
        {
            playerNameDisplay.Alive()?.ToggleTimer(false);
            return;
        }
        _ballIsInHands = true;
        if (!_player.IsPlayerControlled || playerNameDisplay.Alive() is not { } display)
        {
            return;
        }
        inHandsTime = inHandsTimeout;
        display.TimerEnable = true;
        display.ToggleTimer(true);
    }

    /// <summary>Counts down the time for which the user's keeper may hold the ball.</summary>
    void CountDown()
    {
        if (
            !_ballIsInHands
            || !_player.IsPlayerControlled
            || playerNameDisplay.Alive() is not { TimerEnable: true } display
        )
        {
            return;
        }
        display.BrankarTimer = (int)inHandsTime + 1;
        inHandsTime -= Time.Delta;
        if (inHandsTime >= 0)
        {
            return;
        }
        ForceBrankarHandShoot();
        display.TimerEnable = false;
        display.ToggleTimer(false);
    }

    /// <summary>He has been told to bring the ball back into play: after a save he jumps to his feet.</summary>
    void HurryUp()
    {
        const float landed = .45f;
        const float hurried = 1.6f;
        bool isDue = (_isPassing || _isShooting) && HasBall;
        animator[Signals.RisingSpeed] = isDue && animator.Progress(FigureLayer.Keeper) > landed ? hurried : 1;
    }

    void ForceBrankarHandShoot()
    {
        _blockInput = true;
        try
        {
            _player.ShootBall(ForcedPower);
            _ballIsInHands = false;
        }
        finally
        {
            _blockInput = false;
        }
    }

    /// <summary>With the ball in his hands he never looks to his own goal: the stick may still point home from the way back.</summary>
    public override Vector3 LookDirection
    {
        get
        {
            var look = base.LookDirection;
            bool homewards = Side == FieldSide.Left ? look.X < 0 : look.X > 0;
            return _player.BallInHands && homewards ? look with { X = -look.X } : look;
        }
    }

    public override void ShootAnim(Vector3 target)
    {
        if (_player.BallInHands)
        {
            _turnTo = Maths.YawOf(target - Position);
            ShootBall(false);
        }
        else
        {
            base.ShootAnim(target);
        }
    }

    public override void ShootBall(bool fromGround)
    {
        _isShooting = true;
        if (_player.IsDummy)
        {
            if (fromGround)
            {
                PenaltyDoneEvent();
            }
            else
            {
                ShootHands();
            }
        }
        else if (fromGround)
        {
            PenaltyAnim();
        }
        else
        {
            Release(Signals.Vykop);
        }
    }

    public override void PassAnim(Vector3 target, float angle)
    {
        if (!_player.BallInHands)
        {
            base.PassAnim(target, angle);
            return;
        }
        _turnTo = Maths.YawOf(target - Position);
        _isPassing = true;
        Release(Signals.PassHands);
    }

    void Release(Trigger how)
    {
        animator.Reset(Signals.ForceStop);
        animator.Reset(Signals.Stop);
        ChangeBallAnchor(false);
        animator.Pull(how);
    }

    protected override bool IsAction(int hash) =>
        hash == KeeperStates.Punt || hash == KeeperStates.HandPass || base.IsAction(hash);

    [ClipCall]
    public void ShootHands()
    {
        OnContact();
        _isShooting = false;
        bool pass = _isPassing;
        _player.ShootFinished(false, pass);
        _isPassing = false;
    }

    [ClipCall]
    public void PassHands()
    {
        OnContact();
        _player.FinishPassing();
        _isPassing = false;
    }

    /// <summary>His foot meets a ball on the ground.</summary>
    [ClipCall]
    public override void PenaltyDoneEvent()
    {
        OnContact();
        _isShooting = false;
        if (Host is PratciseGame { Mode: PratciseGameMode.FreeKick })
        {
            _player.FinishShooting();
        }
        else
        {
            _player.ShootFinished(fromGround: true, pass: false);
        }
    }
}
