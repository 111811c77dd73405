/*
 * Builds a second pause window from plain elements and makes it the match's pause menu. A button
 * on a separate canvas freezes time, stops the match clock, fills in the score and shows the
 * window. The resume button and the back key both lead to the local Resume, which hides the window
 * and then restarts time and the clock if nothing else keeps the match paused.
 */
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// Development scene with a match in which a button opens the small pause window, and with a sign that faces the
/// camera.
/// </summary>
static class SmallPauseScene
{
    [DevelopmentScene("small pause window")]
    static void Build(Scene scene)
    {
        // Registered ahead of PlayMatch, so that the match started there already gets the window
        // and the sign.
        MatchScenes.ChangeEveryMatch(match =>
        {
            match.pauseMenu = NewWindow(match);
            StadiumPartsScene.NewSign("match_home", new(0, 9, 0)).Add<RotateTowardsCamera>();
        });
        MatchScenes.PlayMatch(scene);
    }

    static PauseWindow NewWindow(Game match)
    {
        var owner = new SceneObject("Small pause window");
        var frame = new PopupFrame(owner, CanvasOrder.Popup, Place.Centre(0, 0, 1200, 600));
        var panel = frame.Panel;
        var sounds = panel.Add(new Button(Place.Bottom(-260, 50, 440, 100), ""));
        sounds.Add(new Image(Place.Left(50, 0, 52, 52), "sound"));
        var window = new PauseWindow
        {
            mainCanvas = frame.Canvas,
            homeTeam = AddTeam(panel, x: -380),
            awayTeam = AddTeam(panel, x: 380),
            scoreValue = panel.AddLabel(Place.Top(0, 110, 300, 100), TextStyle.HugeNumber, TextAlign.Centre),
            soundsValue = sounds.AddLabel(Place.Fill(), TextStyle.CardTitle, TextAlign.Centre),
        };
        // The remaining handlers need the finished window, so they are attached after it is
        // constructed.
        sounds.Clicked += window.ToggleSounds;
        frame.Canvas.MainButton = panel.AddButton(
            Place.Bottom(260, 50, 440, 100),
            "button_resume",
            ButtonStyle.Primary(Colours.QuickMatch),
            Resume
        );
        owner.Add(new BackKeyListener { window = window, pressed = Resume });

        // The opener has its own canvas, shown from the start, because the popup's canvas appears
        // only with the window.
        var opener = new ScreenCanvas(owner, CanvasOrder.Bubble) { Shown = true, TakesFocus = false };
        opener.Add(new Button(Place.TopLeft(20, 150, 360, 70), "Small pause", fontSize: 34)).Clicked += () =>
        {
            Time.Scale = 0;
            match.UIGameTime.PausePlaying();
            // Read at each click, so the window opens with the score of that moment rather than
            // the score at build time.
            window.SetScore(match.UIGameScore.HomeScore, match.UIGameScore.AwayScore);
            window.Show();
        };
        return owner.Add(window);

        void Resume()
        {
            window.Hide();
            if (match.IsPaused)
            {
                return; // the match's own pause window is still open
            }
            Time.Scale = Core.BaseTimeScale;
            // Time runs again in every phase, but the match clock restarts only during play. If
            // the window was opened in another phase, the clock stays stopped.
            if (match.Phase.Is(PhaseFlags.Playing))
            {
                match.UIGameTime.StartPlaying();
            }
        }
    }

    static Foundation.Team AddTeam(Element panel, float x) =>
        new()
        {
            logo = panel.Add(new Image(Place.Top(x, 60, 200, 200))),
            teamName = panel.AddLabel(Place.Top(x, 280, 400, 60), TextStyle.CardTitle, TextAlign.Centre),
        };
}
