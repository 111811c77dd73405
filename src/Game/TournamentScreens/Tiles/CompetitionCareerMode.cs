using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>
/// The tile of a cup, the season or the tournament in the list of modes. The last trophy of the basic levels unlocks the
/// tile.
/// </summary>
public abstract class CompetitionCareerMode : CareerMode
{
    bool interactable;

    /// <summary>Key of the preference that is 1 until the player has seen the tile unlock.</summary>
    public required string PendingUnlockKey { get; init; }

    protected override (float From, float To) ShineIntervalSeconds => (3, 6);

    protected int TeamId => Menu.Progress.ChosenTeamIdOf(type);

    /// <summary>Text at the bottom of the tile, which tells how far the player's team has come.</summary>
    protected abstract string BottomText { get; }

    protected virtual bool ShowsNewsMark => TeamId == 0;

    public override void Setup()
    {
        var career = Menu.Progress.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics);
        interactable = Preferences.GetInt(PendingUnlockKey) != 1 && career is { LastTrophyIsClaimed: true };
        SetState(interactable);
        Refresh();
    }

    public override void Show()
    {
        base.Show();
        Refresh();
    }

    protected override void UnlockEndEvent()
    {
        SetShineAndTapHint(TeamId == 0, secondsUntilShine: .5f);
        base.UnlockEndEvent();
    }

    protected override void OnLanguageChanged()
    {
        base.OnLanguageChanged();
        if (interactable)
        {
            UpdateBottomText();
        }
    }

    void Refresh()
    {
        UpdateBottomText();
        UpdateNotify();
        SetShineAndTapHint(interactable && TeamId == 0, secondsUntilShine: GameRandom.Presentation.Range(4f, 6f));
    }

    void UpdateBottomText() =>
        tile.BottomText =
            !interactable ? LockedText
            : TeamId > 0 ? BottomText
            : "";

    void UpdateNotify() => ShowMark(exclamationMark, interactable && ShowsNewsMark);
}
