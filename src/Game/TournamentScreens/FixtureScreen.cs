using Engine.Interface;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>Base of the season's and the tournament's screen: the next match, the team hub, help and giving up.</summary>
public abstract class FixtureScreen : CompetitionScreen, IHelpWindowClient
{
    const int StadiumId = 1;

    /// <summary>Id by which the menu remembers that the team hub was open.</summary>
    const int TeamHubContextId = 1;

    /// <summary>The elements that are hidden while the team hub is open.</summary>
    public required Element overview;
    public required UserProfileDetail hub;

    /// <summary>The player's next match; null after the last one.</summary>
    public IScheduledGame? NextMatch { get; protected set; }

    public int TeamId => Menu.Progress.ChosenTeamIdOf(Type);

    /// <summary>How the competition ended for the player; null while it is still running.</summary>
    public abstract CompetitionResult? Result { get; }

    /// <summary>Statistics of the player's squad in this competition.</summary>
    public abstract TeamStats? SquadStats { get; }

    protected abstract string NextMatchTitle { get; }

    public override void Clear() => NextMatch = null;

    public override void UpdateTexts()
    {
        if (Menu.Progress.HasCompetition(Type))
        {
            Setup();
        }
    }

    public override void Show()
    {
        overview.Shown = true;
        base.Show();
        if (Menu.PreviousSelectedContext.modeLayer > 0)
        {
            Run(ReopenMatchPreview(Menu.PreviousSelectedContext.modeLayer, PlayClicked));
        }
        else if (Menu.PreviousSelectedContext.id == TeamHubContextId)
        {
            OpenTeamHub();
        }
    }

    public override void Hide()
    {
        hub.Hide();
        base.Hide();
    }

    public override void ShowWithoutReset()
    {
        Menu.PreviousSelectedContext.modeLayer = 0;
        Show();
    }

    public override void OpenTeamHub()
    {
        Menu.PreviousSelectedContext.id = TeamHubContextId;
        Stage.Main.AnimateScreenChange();
        overview.Shown = false;
        hub.SetTeams(this);
        hub.Show();
    }

    public override bool CloseDetailView() => !hub.IsHidden && hub.CloseDetailedWindow();

    /// <summary>Returns to the page that shows the player's team and its record.</summary>
    public override void BackClicked()
    {
        Menu.PreviousSelectedContext.Default();
        Menu.CompetitionClicked(Type, level: false, audio: true);
    }

    /// <summary>Opens the preview of the next match. The energy is charged there.</summary>
    public void PlayClicked()
    {
        if (NextMatch is not { } match)
        {
            return;
        }
        Prepare(match);
        Menu.ShowMatchPreview(
            GameInfo.Instance.GameType,
            match.HomeTeamId,
            match.AwayTeamId,
            NextMatchTitle,
            StadiumId,
            Core.MatchEnergyCost
        );
    }

    /// <summary>Starts the next match at once, without a preview and free of charge.</summary>
    public void PlayMatch()
    {
        if (NextMatch is { } match)
        {
            Prepare(match);
            Menu.PlayClicked();
        }
    }

    public void StartNewClicked() => new GiveUpQuestion(Menu, Type).Ask();

    public void ShowHelpWindow(HelpWindowContext context)
    {
        Menu.HelpPopupWindow.Show();
        Menu.HelpPopupWindow.Setup(this, context);
    }

    public void DialogHelpPopupHideCallback() => Menu.HelpPopupWindow.Hide();

    protected abstract void FillGameInfo(GameInfo info, int round);

    protected TeamStats? LoadSquadStats(ContentProgress? progress) =>
        progress?.LoadStats() == true ? progress.GetStatsForTeam(TeamId) : null;

    protected void FocusOn(Pressable button)
    {
        mainCanvas.MainButton = button;
        if (!IsHidden)
        {
            Stage.Main.Focus.Set(button);
        }
    }

    void Prepare(IScheduledGame match)
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetHomeTeamId(match.HomeTeamId, isPc: match.HomeTeamId == TeamId, KitType.Home, 0);
        info.SetAwayTeamId(match.AwayTeamId, isPc: match.AwayTeamId == TeamId, KitType.Away, 0);
        FillGameInfo(info, match.Round);
    }
}
