/*
 * Builds a popup with both teams of a match side by side, a button that starts the match and a
 * back button. The constructor makes the frame once and registers the back key. SetTeams then
 * fills the panel, which is empty until that call. Play and back both hide the window first and
 * then hand over to the competition screen or the menu.
 */
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Workshop;

/// <summary>
/// First version of the window that shows both teams before a match. Its button starts the match at once and costs no
/// energy.
/// </summary>
sealed class MatchPreview : MenuWindow
{
    readonly Panel panel;

    public MatchPreview(SceneObject owner)
    {
        var frame = new PopupFrame(owner, CanvasOrder.ScreenPopup, Place.Centre(0, 0, 1400, 840));
        mainCanvas = frame.Canvas;
        panel = frame.Panel;
        owner.Add(new BackKeyListener { window = this, pressed = BackClicked });
    }

    public void SetTeams(int homeID, int awayID, FixtureScreen competition)
    {
        string title = competition.Type == GameModeType.Season ? "menu_season" : "menu_tournament";
        // Empties the panel first, so that a second call replaces the teams and buttons instead of
        // adding more on top.
        panel.Clear();
        panel.AddText(Place.TopRow(36, 44, 44, 72), title, TextStyle.PanelTitle, TextAlign.Centre, Colours.Career);
        // The offsets mirror the teams about the middle: a name 600 wide at 340 spans 40 to 640,
        // so the two halves stay 80 apart.
        AddTeam(-340, homeID);
        AddTeam(340, awayID);
        mainCanvas.MainButton = panel.AddButton(
            Place.Bottom(0, 44, 440, 112),
            "pratcise_play",
            ButtonStyle.Primary(Colours.Career).WithIcon("play"),
            () =>
            {
                Hide();
                competition.PlayMatch();
            }
        );
        panel.AddIconButton(Place.TopLeft(44, 36, 88, 72), "back", 36, BackClicked);
    }

    public override void BackClicked()
    {
        Hide();
        mainMenu?.CancelMatchPreview();
    }

    void AddTeam(float x, int id)
    {
        // An id without a team leaves its half of the panel empty, while the other half and the
        // buttons still appear.
        if (Database.Teams.GetTeamById(id) is { } team)
        {
            panel.Add(new Image(Place.Top(x, 124, 220, 220), team.Badge));
            panel.AddLabel(Place.Top(x, 356, 600, 70), TextStyle.Title, TextAlign.Centre).Text = team.Name;
            RatingBars.Add(panel, Place.Top(x, 440, 580, 200), team.Stats, Colours.Career);
        }
    }
}
