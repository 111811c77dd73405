using Engine.Drawing;

namespace Strikora.Control;

// What the player shows of his mood: idle habits, celebrations and grief.
partial class NewPlayerController
{
    /// <summary>Distance in units from the ball within which a player stands ready.</summary>
    const float ReadyWithin = 40;
    const float HabitDamping = .15f;
    const float HandsOnHips = 2;

    /// <summary>
    /// What the player does when he stands idle far from the ball: a value of <see cref="Signals.Habit"/>.
    /// </summary>
    float _habit;

    /// <summary>The coroutine of a celebration that waits until the player's slide is over.</summary>
    Routine? _cheer;

    protected override void OnStart() => _habit = animator[Signals.Habit];

    void UpdateHabit()
    {
        // Nobody puts his hands on his hips while the ball comes his way.
        bool ballIsNear =
            Match is { IsPlaying: true }
            && Ball.Instance is { } ball
            && (ball.Position - Position).Flat().Length() < ReadyWithin;
        bool needsHands = animator[Signals.Other] >= 0;
        animator.Damp(Signals.Habit, ballIsNear || needsHands ? 0 : _habit, HabitDamping, Time.Delta);
    }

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
            Player.GiveBall(null);
        }
        int grief =
            animId > 0 ? animId
            : Chance.ForShow.Value > .3f ? 3
            : 4;
        // A player who has already sunk down stays as he is.
        if (animId > 0 || animator[Signals.Other] is not (3 or 4))
        {
            animator[Signals.Other] = grief;
        }
    }

    public override void Celebrate(bool c, bool run, float offset)
    {
        if (c)
        {
            if (HasBall && !Player.BallInHands)
            {
                Player.GiveBall(null);
            }
            if (run || !IsSlideFull)
            {
                Cheer(run, offset);
            }
            else
            {
                _cheer = Run(CheerAfterSlide(offset));
            }
            return;
        }
        DropCheer();
        if (animator[Signals.Flourish] >= 0)
        {
            // Fading out of the knee slide would move the player away from his position for the kick-off.
            animator.Play(0, "Idle");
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
        while (IsSlideFull)
        {
            yield return Wait.Frame;
        }
        Cheer(false, offset);
    }

    /// <summary>Cancels a celebration that waits for the end of a slide.</summary>
    void DropCheer() => _cheer?.Stop();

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
            float off = Turning.Off(Maths.YawOf(camera.Transform.Position - Position));
            Turning.By(off * MathF.Min(1, TurnSpeed * Time.Delta));
            yield return Wait.Frame;
        }
    }

    public override void HoldTrophy(bool s) => animator[Signals.Other] = s ? 5 : -1;

    public override void GiveTrophy(Transform t) => t.SetParent(trophyLocator, keepWorld: false);

    public override void CatchBreath() => _habit = HandsOnHips;

    public override void Stretch(bool s) => animator[Signals.Other] = s ? Chance.ForShow.Range(0, 3) : -1;
}
