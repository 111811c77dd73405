using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// A mode's tile in the list of modes. Each playable mode has a subclass; a tile of this class itself is always locked.
/// </summary>
public class CareerMode : Component
{
    const float UnlockSeconds = .6f;
    const float TextPulseSeconds = .6f;
    const float PressAnimationSpeed = 10;
    const float PressedScale = .95f;

    public MainMenu? mainMenu;
    public required ModesUI parent;

    /// <summary>
    /// Number of the mode's screen in <see cref="MainMenu.gameModes"/>, counted from 1; a tile with 0 can't be opened.
    /// </summary>
    public int id;
    public GameModeType type;
    public required ModeTile tile;

    /// <summary>The pulsing hint to tap the tile ("šerpa": sash).</summary>
    public Effects? serpa;

    /// <summary>The red mark for something new.</summary>
    public Effects? exclamationMark;

    StateMachine _animator = null!;
    bool heldDown;
    float scaleProgress = 1;
    float shineTimer = 10;
    protected bool shineEffect;

    public virtual int Id => id;

    protected MainMenu Menu => mainMenu ?? throw new InvalidOperationException("A tile needs the menu.");

    /// <summary>Whether the animation of the tile's text is still running.</summary>
    public bool Block { get; set; }

    protected override void OnWake()
    {
        tile.Clicked += Clicked;
        tile.PointerEvents.Pressed += () =>
        {
            if (!parent.BlockInput && id != 0)
            {
                heldDown = true;
            }
        };
        tile.PointerEvents.Released += () => heldDown = false;
        _animator = Object.Add<StateMachine>(m =>
        {
            m.UsesUnscaledTime = true;
            m.AddState("still");
            Clip("unlock", UnlockSeconds, at => tile.Flash = Tween.Triangle(at))
                .AddEvent(.5f, UnlockEvent)
                .AddEvent(1, UnlockEndEvent);
            Clip("text", TextPulseSeconds, at => tile.BottomTextScale = 1 + .25f * Maths.Sin(at * MathF.PI))
                .AddEvent(.5f, BottomTextEvent)
                .AddEvent(1, StopBlock);
            Clip("shine", AnimationTiming.ShineSeconds, at => tile.ShineProgress = at < 1 ? at : -1);

            StateMachineState Clip(string name, float seconds, Action<float> move)
            {
                var trigger = m.AddTrigger(name);
                var state = m.AddState(name, seconds, move);
                m.AddTransitionFromAny(name, trigger);
                m.AddTransitionAtEnd(name, "still");
                return state;
            }
        });
    }

    protected override void OnEnabled()
    {
        Loc.LanguageChanged += OnLanguageChanged;
        OnLanguageChanged();
    }

    protected override void OnDisabled() => Loc.LanguageChanged -= OnLanguageChanged;

    public virtual void Setup()
    {
        SetState(false);
        tile.BottomText = LockedText;
        ShowMark(serpa, false);
        ShowMark(exclamationMark, false);
    }

    /// <summary>Text that tells how to unlock the mode.</summary>
    internal static string LockedText =>
        Loc.GetFormatted("complete_mode_unlock", Utils.WhiteBold(Loc.Get("complete_mode_unlock_basics")));

    public virtual void SetState(bool active) => tile.Locked = !active;

    public void NewLabelActive(bool active) => tile.Label = active ? Loc.Get("label_new") : "";

    protected virtual void Clicked() => parent.GameModeClicked(this);

    protected override void OnUpdate()
    {
        if (parent.IsHidden)
        {
            return;
        }
        float next = Maths.MoveTowards(scaleProgress, heldDown ? 0 : 1, PressAnimationSpeed * Time.UnscaledDelta);
        if (next != scaleProgress)
        {
            tile.Scale = new(PressedScale + (1 - PressedScale) * (scaleProgress = next));
        }
        if (!shineEffect || (shineTimer -= Time.UnscaledDelta) > 0)
        {
            return;
        }
        shineTimer = GameRandom.Presentation.Range(ShineIntervalSeconds.From, ShineIntervalSeconds.To);
        ShineAnimation();
    }

    protected virtual (float From, float To) ShineIntervalSeconds => (4, 6);

    public virtual void Show()
    {
        heldDown = false;
        scaleProgress = 1;
        tile.Scale = Vector2.One;
    }

    public virtual void Hide()
    {
        heldDown = false;
        scaleProgress = 1;
        tile.Scale = Vector2.One;
    }

    /// <summary>Switches the tile's periodic shine and its pulsing hint on or off.</summary>
    protected void SetShineAndTapHint(bool on, float secondsUntilShine)
    {
        shineEffect = on;
        shineTimer = secondsUntilShine;
        ShowMark(serpa, on);
        serpa?.SetScalePingPong(on);
    }

    protected static void ShowMark(Effects? mark, bool on)
    {
        if (mark?.element is not { } element)
        {
            return;
        }
        if (on && !element.Shown)
        {
            mark.SetScalePingPong(true);
            element.SlideIn(0, 0);
        }
        element.Shown = on;
    }

    /// <summary>Plays the unlock animation as soon as the tile has slid in.</summary>
    public void UnlockAnimation() => Run(Unlock());

    IEnumerator<Wait> Unlock()
    {
        yield return Wait.While(() => tile.IsSlidingIn);
        _animator.Set("unlock");
    }

    public void BottomTextAnimation() => _animator.Set("text");

    public void ShineAnimation() => _animator.Set("shine");

    /// <summary>Called in the middle of the unlock animation, when the tile takes on its unlocked appearance.</summary>
    protected virtual void UnlockEvent() => Setup();

    protected virtual void UnlockEndEvent() => parent.SetBlockInput(false);

    protected virtual void BottomTextEvent() { }

    void StopBlock() => Block = false;

    protected virtual void OnLanguageChanged()
    {
        if (tile.Locked)
        {
            tile.BottomText = LockedText;
        }
        UpdateNewLabel();
    }

    void UpdateNewLabel() => NewLabelActive(tile.Label != "");
}
