using Engine.Interface;

namespace Strikora.Menu;

/// <summary>Plays an idle animation on the home screen every few seconds, never the same one twice in a row.</summary>
public sealed class MainMenuButtonsAnimation : Component
{
    /// <summary>The animations have numbers from 1 to 7, but none has this number.</summary>
    const int UnusedAnimationNumber = 4;

    public required StateMachine animator;
    int lastNum;
    int num;

    public void Show() => Run(StartAnim(2));

    public void Hide() => StopCoroutines();

    IEnumerator<Wait> StartAnim(float delay)
    {
        yield return Wait.Seconds(delay);
        RandomAnim();
    }

    public void RandomAnim()
    {
        int below =
            Preferences.GetInt(MainMenuButtonsWindow.UnlockKey) == MainMenuButtonsWindow.ButtonsUnlockedValue ? 8 : 5;
        do
        {
            num = GameRandom.Presentation.Range(1, below);
        } while (num == UnusedAnimationNumber || num == lastNum);
        lastNum = num;
        animator.Set(num.ToString(CultureInfo.InvariantCulture));
        Run(StartAnim(GameRandom.Presentation.Range(4f, 6f)));
    }
}
