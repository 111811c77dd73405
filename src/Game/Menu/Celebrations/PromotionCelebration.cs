using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// The celebration of a new level or division: arrows rise, the old badge rotates and becomes the new one, and the
/// texts appear like stamps.
/// </summary>
public abstract class PromotionCelebration : Celebration
{
    const float ArrowsStartSeconds = .4f;
    const float RotationStartSeconds = 1;
    const float BadgeSwapSeconds = 1.15f;
    const float RotationEndSeconds = 1.3f;
    const float AnimationSeconds = 2;
    const float ArrowRiseDistance = 240;

    public required Image badge;
    public required Element arrows;
    public required Element sparks;

    /// <summary>The texts that appear after the new badge.</summary>
    public required Element[] texts;

    Sprite? newBadge;

    protected void SetBadges(Sprite? before, Sprite? after)
    {
        badge.Sprite = before;
        newBadge = after;
    }

    public override void Show() => StartAnimation("show");

    protected override void BuildAnimation() =>
        AddAnimationState("show", AnimationSeconds, AnimateElements)
            .AddEvent(ArrowsStartSeconds / AnimationSeconds, EventArrowSound)
            .AddEvent(BadgeSwapSeconds / AnimationSeconds, EventParticles)
            .AddEvent(BadgeSwapSeconds / AnimationSeconds, EventSpriteSwap)
            .AddEvent(1, ShowContinueButton);

    void EventParticles()
    {
        sparks.Shown = true;
        Play(SoundType.LevelUpArrows); // in spite of its name, the fanfare for the new badge
    }

    static void EventArrowSound() => Play(SoundType.LevelUpShield);

    void EventSpriteSwap()
    {
        badge.Sprite = newBadge;
        confetti.Throw();
    }

    void AnimateElements(float seconds)
    {
        float size = AnimationTiming.EaseOut(seconds / ArrowsStartSeconds);
        float facing = MathF.Abs(
            Maths.Cos(ProgressBetween(seconds, RotationStartSeconds, RotationEndSeconds) * MathF.PI)
        );
        badge.Scale = new(size * facing, size);
        float risen = AnimationTiming.EaseOut(ProgressBetween(seconds, ArrowsStartSeconds, RotationStartSeconds));
        arrows.Alpha = risen;
        arrows.Place = Place.Fill() with { Position = new(0, ArrowRiseDistance * (1 - risen)) };
        foreach (var line in texts)
        {
            StampAnimation.AnimateElement(line, seconds - RotationEndSeconds);
        }
    }
}
