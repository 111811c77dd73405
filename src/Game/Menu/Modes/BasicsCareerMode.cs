namespace Strikora.Menu;

/// <summary>The tile of the career's basics, which are unlocked at the player's first visit.</summary>
public sealed class BasicsCareerMode : CareerMode
{
    const string numberFormat = "<color=#AAAAAA>{0}/</color><b>{1}</b>";

    bool _lastTrophyClaimed;

    CareerProgress? Progress => Menu.Progress.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics);
    static bool IsLocked => Preferences.GetInt(ModesUI.UnlockBasicsKey, 1) == 1;

    public override void Setup()
    {
        SetState(!IsLocked);
        bool invites = false;
        bool hasNews = false;
        tile.BottomText = "";
        if (!IsLocked && Progress is { } career)
        {
            career.GetStats(out _, out int completed);
            _lastTrophyClaimed = career.LastTrophyIsClaimed;
            UpdateBottomText(career);
            invites = !_lastTrophyClaimed && completed == 0;
            hasNews = career.HasOpenTrophyOrSpecialLevel;
        }
        SetShineAndTapHint(invites, GameRandom.Presentation.Range(5f, 7f));
        ShowMark(exclamationMark, hasNews);
    }

    void UpdateBottomText(CareerProgress career)
    {
        career.GetStats(out int total, out int completed);
        tile.BottomText = _lastTrophyClaimed
            ? Loc.Get("label_completed")
            : string.Format(CultureInfo.InvariantCulture, numberFormat, completed, total);
    }

    public override void Show()
    {
        base.Show();
        SetShineAndTapHint(shineEffect && !IsLocked, GameRandom.Presentation.Range(3f, 6f));
    }

    /// <summary>Writes the count of completed levels, or "Completed".</summary>
    public void BottomTextState(bool completed)
    {
        shineEffect = false;
        if (Progress is not { } career)
        {
            tile.BottomText = "";
        }
        else
        {
            _lastTrophyClaimed = completed && career.LastTrophyIsClaimed;
            UpdateBottomText(career);
        }
    }

    protected override void UnlockEndEvent()
    {
        SetShineAndTapHint(true, .5f);
        base.UnlockEndEvent();
    }

    protected override void BottomTextEvent() => BottomTextState(true);

    protected override void OnLanguageChanged()
    {
        if (_lastTrophyClaimed)
        {
            tile.BottomText = Loc.Get("label_completed");
        }
    }
}
