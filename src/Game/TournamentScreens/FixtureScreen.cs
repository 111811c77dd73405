using Engine.Interface;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>What the season's table and the tournament's tree share: the next match, the team hub, help and giving up.</summary>
public abstract class FixtureScreen : CompetitionScreen, IHelpWindowClient
{
    const int StadiumId = 1;

    /// <summary>What the menu remembers while the team hub is open.</summary>
    const int HubId = 1;

    /// <summary>All that the team hub takes the place of.</summary>
    public required Element overview;
    public required UserProfileDetail hub;

    /// <summary>None when the player's team has played its last match.</summary>
    public IScheduledGame? NextMatch { get; protected set; }

    public int TeamId => Menu.Progress.TeamOf(Type);

    /// <summary>How it ended for the player. None while it runs.</summary>
    public abstract CompetitionResult? Result { get; }

    /// <summary>What each of his players has done so far.</summary>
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
            Run(ReopenPreview(Menu.PreviousSelectedContext.modeLayer, PlayClicked));
        }
        else if (Menu.PreviousSelectedContext.id == HubId)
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
        Menu.PreviousSelectedContext.id = HubId;
        Stage.Main.Dissolve();
        overview.Shown = false;
        hub.SetTeams(this);
        hub.Show();
    }

    public override bool CloseDetail() => !hub.IsHidden && hub.CloseDetailedWindow();

    /// <summary>Back to the team and its record.</summary>
    public override void BackClicked()
    {
        Menu.PreviousSelectedContext.Default();
        Menu.CompetitionClicked(Type, level: false, audio: true);
    }

    /// <summary>The preview charges the energy.</summary>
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

    protected abstract void SetGame(GameInfo info, int round);

    protected TeamStats? StatsIn(ContentProgress? progress) =>
        progress?.LoadStats() == true ? progress.GetStatsForTeam(TeamId) : null;

    protected void FocusOn(Pressable button)
    {
        mainCanvas.Main = button;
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
        SetGame(info, match.Round);
    }
}
