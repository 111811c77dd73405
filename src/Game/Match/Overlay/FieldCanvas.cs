using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Match;

/// <summary>The large score board over the pitch while the match waits for a kick-off.</summary>
public sealed class FieldCanvas : GameWindow
{
    public required Image homeTeamLogo;
    public required Image awayTeamLogo;
    public required Label homeTeamScore;
    public required Label awayTeamScore;

    public void SetHomeTeam(Texture? logo, int score) => Set(homeTeamLogo, logo, homeTeamScore, score);

    public void SetAwayTeam(Texture? logo, int score) => Set(awayTeamLogo, logo, awayTeamScore, score);

    public void SetHomeScore(int score) => homeTeamScore.Text = score.ToString(CultureInfo.InvariantCulture);

    public void SetAwayScore(int score) => awayTeamScore.Text = score.ToString(CultureInfo.InvariantCulture);

    static void Set(Image image, Texture? logo, Label label, int score)
    {
        if (logo != null)
        {
            image.Sprite = logo;
        }
        label.Text = score.ToString(CultureInfo.InvariantCulture);
    }

    public void ShowDefault()
    {
        StopCoroutines();
        mainCanvas.Alpha = 1;
        Show();
    }

    public void HideAlphaOut() => Run(FadeOut());

    IEnumerator<Wait> FadeOut()
    {
        for (float progress = 1; progress > 0; )
        {
            progress -= 2 * Time.Delta;
            mainCanvas.Alpha = Maths.Clamp01(progress);
            yield return Wait.NextFrame;
        }
        Hide();
    }
}
