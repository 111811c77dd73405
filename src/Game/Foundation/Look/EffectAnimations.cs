namespace Strikora.Foundation.Look;

public enum EffectAnimations
{
    None = 0,
    Jumping = 1,
    Shaking = 2,
    Arrow = 3,
}
