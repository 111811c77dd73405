namespace Strikora.Control;

partial class NewPlayerController
{
    protected bool _isSprinting;
    float _sprintTimer;
    long _lastSprintFrame = -2;
    public float stamina = maxStamina;
    public bool canRecharge;

    public override bool IsSprinting => _isSprinting;
    public override bool CanSprint =>
        !_blockInput && (IsInIdle || IsInLocomotion || (Type == FieldObjectType.Goalkeeper && IsInDefending));

    /// <summary>The button is down, whether or not he can sprint yet.</summary>
    bool IsToSprint => Time.Frame - _lastSprintFrame <= 1;

    public override void ResetSprintStamina() => stamina = maxStamina;

    /// <summary>Only the user's button ends his sprint, and that no longer reaches a player whom he has left.</summary>
    public override void SetIsPlayerControlled(bool c)
    {
        base.SetIsPlayerControlled(c);
        if (!c)
        {
            UpdateSprint(false);
        }
    }

    public override void Sprint(bool s)
    {
        _isSprinting = s;
        canRecharge = !s;
        SmeroveSipky.Alive()?.Sprint(s && stamina > 0);
    }

    public override void UpdateSprint(bool on)
    {
        if (on)
        {
            _lastSprintFrame = Time.Frame;
        }
        if (_isSprinting)
        {
            if (on && IsMoving)
            {
                stamina = MathF.Max(0, stamina - StaminaEndurance * Time.Delta);
            }
            ShowStamina();
            SmeroveSipky.Alive()?.Sprint(stamina > 0);
            if (on && CanSprint)
            {
                return;
            }
            Sprint(false);
            _sprintTimer = 0;
        }
        else if (!on)
        {
            _sprintTimer = 0;
        }
        else if (CanSprint)
        {
            float held = UserControls ? SprintTimeout : AiSprintTimeout;
            if (_sprintTimer >= held)
            {
                return; // used up until the button is let go
            }
            _sprintTimer += Time.Delta;
            if (_sprintTimer >= held)
            {
                Sprint(true);
            }
        }
    }

    void RechargeStamina()
    {
        stamina = MathF.Max(0, stamina);
        if (!canRecharge)
        {
            return;
        }
        stamina += StaminaRechargeSpeed * Time.Delta;
        if (stamina >= maxStamina)
        {
            stamina = maxStamina;
            canRecharge = false;
        }
        ShowStamina();
    }

    void ShowStamina() => SmeroveSipky.Alive()?.StaminaIndication(stamina / maxStamina);

    // ---- after a tackle

    bool _isTackled;
    bool _tackleSlide;
    float _isTackledTimer;

    public override bool CanBeTackled => _player.CanBeTackled;
    public override bool IsTackled => _isTackled;

    public override void SetIsTackled()
    {
        if (_isTackled)
        {
            return;
        }
        _isTackled = true;
        _isTackledTimer = 0;
        ToggleColliders(false);
    }

    protected virtual void HandleIsTackled()
    {
        if (!_isTackled)
        {
            return;
        }
        _isTackledTimer += Time.Delta;
        if (_isTackledTimer < (_tackleSlide ? IsFallenTimeout : IsTackledTimout))
        {
            return;
        }
        _isTackled = false;
        ToggleColliders(true);
    }
}
