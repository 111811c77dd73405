namespace Strikora.Stage;

/// <summary>A screen, level or match that plays itself, always in the same way, while it is observed.</summary>
/// <param name="Open">Plays up to the moment from which the screen, level or match is observed.</param>
sealed record Scenario(string Name, int Seed, Action<GameDriver> Open, Action<GameDriver> Play)
{
    const int Home = 17;

    /// <summary>
    /// Longest time in seconds for which a match is played. Matches of the shortest length end sooner by themselves.
    /// </summary>
    const int MaxMatchSeconds = 60 * 10;

    const float ScreenWatchSeconds = 2;

    /// <summary>Frames between the key presses that skip banners and the like in a match without a user.</summary>
    const int FramesBetweenTaps = 20;

    /// <summary>
    /// Sets the seed again after loading. Loading takes more frames with a window than without one, but the play that
    /// follows must be the same.
    /// </summary>
    public void Begin(GameDriver game)
    {
        Open(game);
        GameRandom.Seed(Seed);
    }

    /// <param name="userName">
    /// Simulated user who steers the home team through stick and buttons; null for the computer.
    /// </param>
    /// <param name="looksAlongPitch">Whether the camera looks along the pitch instead of from the side.</param>
    public static Scenario Match(
        int seed,
        string? userName = null,
        int seconds = MaxMatchSeconds,
        WeatherType weather = WeatherType.None,
        bool looksAlongPitch = false
    ) =>
        new(
            $"match {seed}",
            seed,
            game =>
            {
                // A match begins with the view that the user chose in the last one.
                Preferences.SetInt(CameraFollowTarget.BehindTeamViewPreferenceKey, looksAlongPitch ? 1 : 0);
                game.OpenMatch(info =>
                {
                    info.SetHomeTeamId(Home, userName != null, KitType.Home, 0);
                    info.SetGameParams(seed % 2 + 1, (int)weather, 1, SpecialMode.None);
                });
            },
            game => PlayMatch(game, userName == null ? null : User.CreateNamed(userName, game.Controls), seconds)
        );

    /// <summary>Plays the open match until the menu comes or the time is over.</summary>
    public static void PlayMatch(GameDriver game, User? user, int seconds = MaxMatchSeconds)
    {
        int last = (int)(Math.Min(seconds, MaxMatchSeconds) / GameDriver.FrameSeconds);
        for (int frame = 0; frame < last && Game.Instance is { } match; frame++)
        {
            if (user != null)
            {
                user.Play(match, GameDriver.FrameSeconds);
            }
            else if (frame % FramesBetweenTaps == 0)
            {
                game.Controls.PressAndRelease(Key.Enter);
            }
            game.RunFrames();
        }
    }

    public static Scenario Level(LevelNode node, Skill skill, int seed, WeatherType weather = WeatherType.None) =>
        new($"{node}", seed, game => game.OpenLevel(node, weather), game => new LevelRun(game, skill).Play());

    /// <summary>Opens a screen, looks at it, moves its lists with a finger, and returns home.</summary>
    public static Scenario Screen(string name, Action<GameDriver> open, int seed) =>
        new(
            name,
            seed,
            _ => { },
            game =>
            {
                open(game);
                game.RunSeconds(ScreenWatchSeconds);
                new ListTester(game).TestAllLists();
                game.CurrentDevice = InputDevice.Mouse; // returns home with the pointer, since keys would move the focus faster than anybody can look
                if (Scenes.Loaded.Count > 0)
                {
                    game.ReturnToHomeScreen();
                }
            }
        );
}
