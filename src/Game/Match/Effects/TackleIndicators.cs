namespace Strikora.Match;

/// <summary>The marks on the grass under a player who may tackle, or may be tackled. Only one of them shows.</summary>
public sealed class TackleIndicators : Component
{
    public SceneObject? tackler, tacklee;

    public bool IsTackler => tackler is { ActiveSelf: true };
    public bool IsTacklee => tacklee is { ActiveSelf: true };

    public void SetIsTackler(bool t)
    {
        tackler?.SetActive(t);
        if (t) tacklee?.SetActive(false);
    }

    public void SetIsTacklee(bool t)
    {
        tacklee?.SetActive(t);
        if (t) tackler?.SetActive(false);
    }

    public void Hide()
    {
        tackler?.SetActive(false);
        tacklee?.SetActive(false);
    }
}
