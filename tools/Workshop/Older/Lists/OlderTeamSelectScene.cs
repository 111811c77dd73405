using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The first team picker, asking for the team of a tournament.</summary>
static class OlderTeamSelectScene
{
    [DevelopmentScene("older team select")]
    static void Build(Scene scene) => SceneScript.InMenu(menu => menu.Run(OpenOverTournament(menu)));

    static IEnumerator<Wait> OpenOverTournament(MainMenu menu)
    {
        menu.TournamentModeClicked(audio: false);
        yield return Wait.While(() => menu.CurrentGameMode != GameModeType.Tournament);
        OlderScreen.Open(menu, NewWindow(), "label_pickteam");
    }

    static SelectTeamWindow NewWindow()
    {
        var canvas = OlderScreen.NewCanvas("Older team select");
        var window = new SelectTeamWindow
        {
            mainCanvas = canvas,
            titleText = canvas.AddLabel(Place.Top(0, 130, 900, 70), TextStyle.Title, TextAlign.Centre, Colours.Career),
            scrollRect = canvas.Add(new SelectTeamScrollRect(Place.TopRow(210, 0, 0, 320))),
            selectedTeamName = canvas.AddLabel(Place.Top(0, 530, 1200, 90), TextStyle.Headline, TextAlign.Centre),
            stats = OlderScreen.AddRatings(canvas, Place.Top(0, 650, 600, 186)),
        };
        canvas.Main = canvas.AddButton(
            Place.Bottom(0, 60, 520, Spacing.MainButtonHeight),
            "label_ok",
            ButtonStyle.Primary(Colours.Tournament),
            window.AcceptClicked
        );
        return canvas.Owner.Add(window);
    }
}
