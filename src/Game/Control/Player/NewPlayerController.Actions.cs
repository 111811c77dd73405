using Engine.Drawing;

namespace Strikora.Control;

partial class NewPlayerController
{
    protected bool _isPassing;
    protected bool _isShooting;
    bool _isSpecialMove;
    bool _hasTrickCooldown;
    bool _waitToCelebrate;
    int _lastTrick;
    float _trickCooldownTimer;

    /// <summary>The action whose clip event has not yet fired, or 0.</summary>
    int _openAction;

    static readonly Engine.Animation.Trigger[] actions =
    [
        Signals.Pass,
        Signals.Kick,
        Signals.Trick,
        Signals.ThrowIn,
        Signals.RohRight,
        Signals.Tackle,
        Signals.Slide,
    ];

    /// <summary>An action was requested in this frame, and the state machine has not yet started it.</summary>
    bool ActionIsPending
    {
        get
        {
            foreach (var action in actions)
            {
                if (animator[action] > 0)
                {
                    return true;
                }
            }
            return false;
        }
    }

    void DropPendingAction()
    {
        foreach (var action in actions)
        {
            animator.Reset(action);
        }
        _isPassing = false;
        _isShooting = false;
        _openAction = 0;
        _lunge = 0;
    }

    public override bool CanPass => !_blockInput && _player.CanPass;
    public override bool CanShoot => !_blockInput && _player.CanShoot;

    /// <summary>Not from the ground: he would do it much later, when he is up again.</summary>
    public override bool CanTackle => !_blockInput && !IsDown && _player.CanTackle;
    public override bool CanSpecialMove => !_blockInput && !_isSpecialMove && _player.CanSpecialMove;
    public override bool IsSpecialMove => _isSpecialMove;

    void Begin(Engine.Animation.Trigger action, bool alsoStop = true)
    {
        animator.Reset(Signals.ForceStop);
        if (alsoStop)
        {
            animator.Reset(Signals.Stop);
        }
        animator.Pull(action);
        _turnTo = null;
    }

    public override void PassAnim(Vector3 target, float angle)
    {
        _isPassing = true;
        animator[Signals.PassAngle] = angle;
        Begin(Signals.Pass);
    }

    public override void ShootAnim(Vector3 target)
    {
        _isShooting = true;
        float angle = Maths.SignedAngle(Transform.Forward, (target - Position).Unit(), Vector3.UnitY);
        animator[Signals.KickNum] = KickTo(angle);
        Begin(Signals.Kick);
    }

    /// <summary>Which kick reaches a target at so many degrees to his right.</summary>
    internal static int KickTo(float angle) =>
        angle switch
        {
            > 135 => 4,
            > 55 => 2,
            > 0 => 0,
            > -55 => 1,
            > -135 => 3,
            _ => 4,
        };

    public override void ThrowAnim(Vector3 target, bool start)
    {
        if (!start)
        {
            if (
                _ball.Alive() is { Owner: SoccerPlayer { IsPlayerControlled: true } thrower } ball
                && Match is { } match
            )
            {
                thrower.SetAngle(match.ShootingAngle.X - (ball.Position.Z < 0 ? 0 : 180));
            }
            else
            {
                LookAt(target);
            }
        }
        Begin(Signals.ThrowIn);
    }

    public override void PenaltyAnim()
    {
        animator[Signals.RohSpeed] = 1;
        Begin(Signals.RohRight);
    }

    public override bool SpecialMoveAnim()
    {
        if (_hasTrickCooldown || _isSpecialMove)
        {
            return false;
        }
        int trick;
        do
        {
            trick = Chance.Range(0, 5);
        } while (trick == _lastTrick);
        DoTrick(trick);
        return true;
    }

    /// <summary>Plays one of the six tricks. Only development scenes ask for the last.</summary>
    internal void DoTrick(int trick)
    {
        _isSpecialMove = true;
        _lastTrick = trick;
        animator[Signals.TrickNum] = trick;
        Begin(Signals.Trick, alsoStop: false);
    }

    void EndTrick()
    {
        if (!_isSpecialMove)
        {
            return;
        }
        _isSpecialMove = false;
        if (Match == null)
        {
            return;
        }
        _hasTrickCooldown = true;
        _trickCooldownTimer = 0;
    }

    void UpdateTrickCooldown()
    {
        if (!_hasTrickCooldown)
        {
            return;
        }
        _trickCooldownTimer += Time.Delta;
        _hasTrickCooldown = _trickCooldownTimer < Core.TrickCooldown;
    }

    public override void ForceStopAnimations()
    {
        animator.Pull(Signals.ForceStop);
        if (!ActionIsPending)
        {
            return;
        }
        DropPendingAction();
        EndTrick();
        _player.SafeUnlock();
    }

    // ---- tackles

    // The recorded lunge fits a ball that lies still: seconds to the contact, way until then, reach of the leg.
    static readonly (float contact, float way, float leg) standing = (.30f, 4.5f, 1.5f);
    static readonly (float contact, float way, float leg) sliding = (.35f, 5, 2.6f);

    const float LungeTurn = 14;
    const float WidestLunge = 40;
    float _lunge;
    Vector3 _lungeAim;

    public override void TackleAnim(bool slide)
    {
        if (_ball.Alive() is { } ball)
        {
            var (contact, way, leg) = slide ? sliding : standing;
            var carrier = ball.Owner;
            _lungeAim =
                ball.Position
                + (
                    carrier?.Controller is { } c
                        ? carrier.Transform.Forward * MathF.Min(2, c.Speed) * Sheet.RunningPace * contact
                        : Vector3.Zero
                );
            _lunge = Math.Clamp(((_lungeAim - Position).Flat().Length() - leg) / way, .2f, 1.3f);
        }
        Begin(slide ? Signals.Slide : Signals.Tackle, alsoStop: false);
    }

    public override void Stagger(bool slide)
    {
        _tackleSlide = slide;
        if (slide)
        {
            StopCharacter(stopNav: true, force: true);
        }
        animator.Reset(Signals.ForceStop);
        animator.Pull(slide ? Signals.Fall : Signals.Stagger);
    }

    // ---- moods

    public override void PlayUpperBodyAnim(int animId)
    {
        animator.Pull(Signals.Special);
        animator[Signals.SpecialId] = animId;
    }

    public override void Cry(bool c, bool rootMotion, int animId)
    {
        if (!c)
        {
            animator[Signals.Other] = -1;
            return;
        }
        if (HasBall)
        {
            _player.GiveBall(null);
        }
        int grief =
            animId > 0 ? animId
            : Chance.Value > .3f ? 3
            : 4;
        // Who has sunk down already stays as he is.
        if (animId > 0 || animator[Signals.Other] is not (3 or 4))
        {
            animator[Signals.Other] = grief;
        }
    }

    public override void Celebrate(bool c, bool run, float offset)
    {
        if (c)
        {
            if (HasBall && !_player.BallInHands)
            {
                _player.GiveBall(null);
            }
            if (run || !IsSlideFull)
            {
                Cheer(run, offset);
            }
            else
            {
                _waitToCelebrate = true;
                Run(CheerAfterSlide(offset));
            }
            return;
        }
        _waitToCelebrate = false;
        if (animator[Signals.Flourish] >= 0)
        {
            // A fade out of the knee slide would carry him off his place for the kick-off.
            animator.Play(0, "Idle");
            _inactivityTimer = 0;
        }
        animator.Set(Signals.Celebration, false);
        animator[Signals.CelebrationNum] = -1;
        animator[Signals.Flourish] = -1;
        animator[Signals.AnimationOffset] = 0;
    }

    void Cheer(bool run, float offset)
    {
        animator.Set(Signals.Celebration, true);
        animator[Signals.AnimationOffset] = offset;
        animator[Signals.CelebrationNum] = run ? 1 : 0;
    }

    IEnumerator<Wait> CheerAfterSlide(float offset)
    {
        while (_waitToCelebrate && IsSlideFull)
        {
            yield return Wait.Frame;
        }
        if (!_waitToCelebrate)
        {
            yield break;
        }
        Cheer(false, offset);
        _waitToCelebrate = false;
    }

    public override void CelebrateRun(Vector3 target, int flourish = 0)
    {
        animator[Signals.Flourish] = flourish;
        EnableArrow(false);
        Sprint(true);
        MovePlayerOnPath(
            [target],
            true,
            () =>
            {
                UpdateSprint(false);
                Celebrate(c: true, run: true, 0);
                Run(TurnToTheCamera());
            }
        );
    }

    IEnumerator<Wait> TurnToTheCamera()
    {
        const float TurnSpeed = 7;
        while (animator.Is(Signals.Celebration) && Camera.Main is { } camera)
        {
            TurnBy(AngleTo(Maths.YawOf(camera.Transform.Position - Position)) * MathF.Min(1, TurnSpeed * Time.Delta));
            yield return Wait.Frame;
        }
    }

    public override void HoldTrophy(bool s) => animator[Signals.Other] = s ? 5 : -1;

    public override void GiveTrophy(Transform t) => t.SetParent(trophyLocator, keepWorld: false);

    public override void CatchBreath() => _habit = HandsOnHips;

    public override void Stretch(bool s) => animator[Signals.Other] = s ? Chance.Range(0, 3) : -1;
}
