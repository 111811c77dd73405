using Engine.Interface;

namespace Strikora.Match;

/// <summary>
/// One team's kicks in a shoot-out as a row of icons, five at a time. A miss is a cross, since colour-blind players can't
/// tell its red from grey.
/// </summary>
public sealed class PenaltyAttempts
{
    const string BallIcon = "ball";
    const string MissIcon = "close";

    public Image[] attemptIcons = [];
    public Colour clearedColor = new(120, 120, 120);
    public Colour successColor = new(69, 255, 182);
    public Colour failColor = new(235, 70, 70);
    int currentAttempt;

    public int CurrentAttempt => currentAttempt;
    public bool IsMaxAttempt => currentAttempt == attemptIcons.Length;

    public void AddAttempt(bool success) => SetAttempt(currentAttempt++, success);

    public void SetAttempt(int index, bool success)
    {
        if ((uint)index < (uint)attemptIcons.Length)
        {
            attemptIcons[index].Colour = success ? successColor : failColor;
            attemptIcons[index].Sprite = success ? BallIcon : MissIcon;
        }
    }

    public void ClearAttempts()
    {
        foreach (var icon in attemptIcons)
        {
            icon.Colour = clearedColor;
            icon.Sprite = BallIcon;
        }
        currentAttempt = 0;
    }
}
