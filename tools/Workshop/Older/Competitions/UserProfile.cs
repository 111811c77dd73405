/*
 * Shows a season or tournament in a popup, in one of two forms: the team with its ratings and its
 * wins, draws and losses, or only a picture and a start button when there is no competition. Setup
 * chooses the form, rebuilds the panel and keeps the mode for the buttons. The window is also the
 * client of the menu's confirm window: starting anew asks there first, and DialogConfirm then
 * cancels the competition and goes on like the continue button.
 */
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// First version of the summary of a season or tournament. The game now shows the summary in the team selection.
/// </summary>
sealed class UserProfile : MenuWindow, IConfirmWindowClient
{
    readonly MainMenu menu;
    readonly Panel panel;
    /// <summary>
    /// Set by Setup. The buttons and the confirm window act on this mode, so Setup has to run
    /// before they are used.
    /// </summary>
    GameModeType _profileType;

    public UserProfile(SceneObject owner, MainMenu menu)
    {
        this.menu = menu;
        mainMenu = menu;
        var frame = new PopupFrame(owner, CanvasOrder.ScreenPopup, Place.Centre(0, 0, 820, 900));
        mainCanvas = frame.Canvas;
        panel = frame.Panel;
        owner.Add(new BackKeyListener { window = this, pressed = BackClicked });
    }

    public void Setup(GameModeType type)
    {
        _profileType = type;
        var colour = ModeColours.Of(type);
        string title = type == GameModeType.Season ? "menu_season" : "menu_tournament";
        panel.Clear();
        panel.AddText(Place.TopRow(40, 44, 44, 72), title, TextStyle.PanelTitle, TextAlign.Centre, colour);
        // A competition whose chosen team isn't in the database is treated like none, since the
        // rest of the panel needs the team.
        if (
            !menu.Progress.HasCompetition(type)
            || Database.Teams.GetTeamById(menu.Progress.ChosenTeamIdOf(type)) is not { } team
        )
        {
            panel.Add(new Glow(Place.Centre(0, -50, 560, 560), colour.ScaleAlpha(.3f)));
            panel.Add(
                new Image(Place.Centre(0, -50, 180, 180), type == GameModeType.Season ? "season" : "tournament", colour)
            );
            // Start has the same handler as continue below; only the label and the place differ.
            AddMainButton(Place.Bottom(0, 44, 470, 112), "label_startnew", colour);
            return;
        }

        panel.Add(new Image(Place.TopLeft(90, 128, 176, 176), team.Badge));
        panel.AddLabel(Place.TopRow(128, 300, 44, 176), TextStyle.Headline, lines: 2).Text = team.Name;
        RatingBars.Add(panel, Place.TopRow(324, 56, 56, 200), team.Stats, colour);
        // The progress and schedule are taken as present because HasCompetition has returned true
        // for this type above. A season needs its schedule as well to count the results.
        var record =
            type == GameModeType.Season
                ? TeamRecord.InSeason(menu.Progress.GetSeasonProgress()!, menu.Progress.GetSeasonSchedule()!, team.ID)
                : TeamRecord.InTournament(menu.Progress.GetTournamentProgress()!, team.ID);
        AddResultCount(-1, "label_wins", record.Wins);
        AddResultCount(0, "label_draws", record.Draws);
        AddResultCount(1, "label_losses", record.Losses);
        // This button only asks. Nothing is cancelled until DialogConfirm runs.
        panel.AddButton(Place.BottomLeft(60, 56, 270, 80), "label_startnew", ButtonStyle.Small, ShowConfirmWindow);
        AddMainButton(Place.BottomRight(60, 44, 400, 112), "label_continue", colour);
    }

    public override void BackClicked()
    {
        Hide();
        base.BackClicked();
    }

    public void DialogConfirm(ConfirmWindowContext context)
    {
        // Has to come first, so that the menu finds no competition when ContinueClicked returns to
        // it, and doesn't resume the old one.
        menu.CancelCompetition(_profileType);
        ContinueClicked();
    }

    /// <summary>
    /// Declining changes nothing, so the summary stays as it is.
    /// </summary>
    public void DialogCancel(ConfirmWindowContext context) { }

    public void DialogHideCallback(ConfirmWindowContext context) => menu.ConfirmWindow.Hide();

    /// <summary>Closes the summary and returns to the competition. The menu asks for a team if there is none.</summary>
    void ContinueClicked()
    {
        Hide();
        menu.CompetitionClicked(_profileType, level: true, audio: true);
    }

    void ShowConfirmWindow()
    {
        menu.ConfirmWindow.Show();
        menu.ConfirmWindow.Setup(
            this,
            _profileType == GameModeType.Season ? ConfirmWindowContext.Season : ConfirmWindowContext.Tournament
        );
    }

    /// <summary>
    /// Also makes the button the canvas's main button, in place of one from an earlier Setup, which
    /// has left the panel with Clear.
    /// </summary>
    void AddMainButton(Place place, string key, Colour colour) =>
        mainCanvas.MainButton = panel.AddButton(place, key, ButtonStyle.Primary(colour), ContinueClicked);

    void AddResultCount(int column, string key, int count)
    {
        // Columns -1, 0 and 1 give -240, 0 and 240. With cells 228 wide, this leaves gaps of 12.
        var cell = panel.Add(new Shape(Place.Top(column * 240, 548, 228, 156), Colours.RowBackground(0), 6));
        cell.AddLabel(Place.TopRow(12, 0, 0, 96), TextStyle.HugeNumber, TextAlign.Centre).Text = $"{count}";
        cell.AddText(Place.BottomRow(12, 8, 8, 40), key, TextStyle.SmallRow.InCapitals, TextAlign.Centre);
    }
}
