/*
 * Opens the older team selection over the game mode it belongs to. Each scene passes its mode to
 * OpenFor, which runs OpenOverMode as a coroutine of the menu: it enters the mode, waits for the
 * change to finish, creates the window and sets it up from the mode's context. NewWindow makes the
 * canvas and hands its elements to the window, which holds the behaviour.
 */
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Development scenes with the first version of the team selection, for a tournament, the Copa or the career.
/// </summary>
static class OlderTeamSelectScene
{
    [DevelopmentScene("older team select")]
    static void BuildForTournament(Scene scene) => OpenFor(GameModeType.Tournament);

    [DevelopmentScene("older team select for the copa")]
    static void BuildForCopa(Scene scene) => OpenFor(GameModeType.Copa);

    [DevelopmentScene("older team select for the career")]
    static void BuildForCareer(Scene scene) => OpenFor(GameModeType.Career_Basics);

    static void OpenFor(GameModeType mode) => PersistentCoroutine.RunInMenu(menu => menu.Run(OpenOverMode(menu, mode)));

    static IEnumerator<Wait> OpenOverMode(MainMenu menu, GameModeType mode)
    {
        menu.GameModeClicked(menu.IndexOfMode(mode), audio: false);
        // Waits for both: the mode has to be the new one and the menu has to have freed its
        // buttons. Otherwise the window would open in the middle of the change.
        yield return Wait.While(() => menu.CurrentGameMode != mode || menu.BlockButtons);
        var window = NewWindow();
        OlderScreen.Open(menu, window, "label_pickteam");

        // Waits until the window has started, since starting sets its default teams.
        yield return Wait.NextFrame;
        var context = SelectTeamContext.ForMode(mode);
        window.Setup(context.TeamType, context.Group);
        window.Show(context);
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
        // Created after the window, because a click goes straight to its AcceptClicked.
        canvas.MainButton = canvas.AddButton(
            Place.Bottom(0, 60, 520, Spacing.MainButtonHeight),
            "label_ok",
            ButtonStyle.Primary(Colours.Tournament),
            window.AcceptClicked
        );
        // Added last, so that the window already has its elements and the main button when it
        // starts.
        return canvas.Owner.Add(window);
    }
}
