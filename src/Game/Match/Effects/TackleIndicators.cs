using Engine.Drawing;

namespace Strikora.Match;

/// <summary>The marks on the grass under a player who may tackle, or may be tackled. Only one of them shows.</summary>
public sealed class TackleIndicators : Component
{
    public required SpriteRenderer tackler;
    public required SpriteRenderer tacklee;

    public bool IsTackler => tackler is { Enabled: true };
    public bool IsTacklee => tacklee is { Enabled: true };

    public void SetIsTackler(bool t) => Show(t, IsTacklee && !t);

    public void SetIsTacklee(bool t) => Show(IsTackler && !t, t);

    public void Hide() => Show(first: false, second: false);

    void Show(bool first, bool second)
    {
        tackler.Enabled = first;
        tacklee.Enabled = second;
    }
}
