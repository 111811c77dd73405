using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>A bar with the experience gained between the present level and the next.</summary>
public sealed class XpBar : GameWindow
{
    const string XpFormat = "{0}<color=#B0B8D0>/{1}</color>";

    public required Image currentLvl;
    public required Image nextLvl;
    public required ProgressBar bar;
    public required Label text;

    /// <summary>Sparkles at the end of the filled part, visible while the bar fills.</summary>
    public required Element psSlider;
    public float lerpSpeed = 2;

    int baseXpTo;
    int xpNeeded;
    float timer = 1;
    float oldValue;

    /// <param name="xpAnim">
    /// Whether the bar will be animated. If not, the player's present experience is shown when <c>xp</c> is 0.
    /// </param>
    public void Setup(int xp, bool xpAnim)
    {
        if (Leveling.Instance is not { Settings: { } table } leveling)
        {
            return;
        }
        xp = xp == 0 && !xpAnim ? leveling.CurrentXp : xp;
        var level = table.GetLevelInfoByXp(xp);
        bool isTop = level is not { XpNeeded: > 0 } || level.LevelNum >= table.MaxLevel;
        int number = isTop ? table.MaxLevel : level!.LevelNum;
        xpNeeded = table.GetLevelInfo(isTop ? number - 1 : number)?.XpNeeded ?? 0;
        int gained = isTop ? xpNeeded : table.GetCurrentLevelXp(xp, up: false);
        currentLvl.Sprite = table.GetSprite(number) ?? "";
        nextLvl.Sprite = table.GetSprite(number + 1) ?? "";
        nextLvl.Shown = !isTop;
        bar.Value = isTop ? 1 : gained / (float)xpNeeded;
        timer = 1;
        WriteNumbers(gained);
    }

    /// <summary>Animates the bar up to a new amount of experience. At the top level, nothing moves.</summary>
    public void StartLerp(int to)
    {
        timer = 1;
        if (to != 0 && nextLvl.Shown && Leveling.Instance?.Settings is { } table)
        {
            baseXpTo = table.GetCurrentLevelXp(to, up: true);
            oldValue = bar.Value;
            timer = 0;
        }
    }

    protected override void OnUpdate()
    {
        psSlider.Shown = timer < 1;
        if (timer >= 1)
        {
            return;
        }
        timer += lerpSpeed * Time.Delta;
        bar.Value = Maths.Lerp(oldValue, baseXpTo / (float)xpNeeded, timer);
        psSlider.Position = new((bar.Value - .5f) * bar.Size.X, 0);
        if (timer >= 1)
        {
            WriteNumbers(baseXpTo);
            text.Clear();
            text.Add(new Sparks(Colours.Reward));
        }
    }

    void WriteNumbers(int gained) =>
        text.Text = string.Format(CultureInfo.InvariantCulture, XpFormat, gained, xpNeeded);
}
