using Engine.Interface;
using Strikora.Content;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>
/// Presses anything at any moment, on all devices at once, switches windows, loses the gamepad, changes the clock and kills
/// the game. Now and then it plays well for a while, to reach results and rewards, too.
/// </summary>
sealed class Monkey(GameDriver game, Auditor auditor, Random random)
{
    static readonly Key[] acceptKeys = [Key.Enter, Key.PadSouth];
    static readonly Key[] backKeys = [Key.Escape, Key.PadEast, Key.PadStart];
    static readonly Key[] steeringKeys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.DPadLeft, Key.DPadDown];
    static readonly Key[] otherKeys = [Key.J, Key.K, Key.L, Key.C, Key.H, Key.Space, Key.Tab, Key.MouseLeft];
    static readonly string[] homeScreenButtons = ["home_quests", "home_achievements", "home_team", "home_trophies"];
    static readonly string[] words = ["a", "Ж", " ", "\b\b\b", "WWWWWWWWWWWWWWWWWWWW", "é-'"];
    static readonly int[] clockJumpsInMinutes = [6, 90, 1500, 60_000, -30, -1500];
    static readonly Vector2[] windowSizes = [new(1280, 720), new(1024, 768), new(2560, 1080)];
    static readonly int[] pausesInFrames = [0, 1, 1, 2, 3, 5, 10, 20, 30, 45, 70];

    static readonly GameModeType[] modes =
    [
        GameModeType.Career_Basics,
        GameModeType.DailyChallenges,
        GameModeType.Season,
        GameModeType.Tournament,
        GameModeType.Copa,
        GameModeType.Euro,
        GameModeType.LOC,
    ];

    public void Play(int minutes)
    {
        var favourite = PickRandom(modes);
        (int Weight, Action Act)[] deeds =
        [
            (200, ClickButton),
            (150, () => PressTowards(favourite)),
            (90, ClickMainButton),
            (90, () => PressRandomKey(acceptKeys)),
            (45, () => PressRandomKey(backKeys)),
            (70, () => PressRandomKey(steeringKeys)),
            (25, () => Hold(PickRandom([.. steeringKeys, .. otherKeys]))),
            (15, () => game.Controls.Tap(RandomPixel())),
            (8, () => game.Drag(RandomPixel(), RandomPixel())),
            (5, () => game.Controls.TurnWheel(random.Next(-5, 6))),
            (8, () => game.Controls.Type(PickRandom(words))),
            (8, () => SwitchToOtherWindowAndBack(isMinimised: random.Next(2) == 0)),
            (4, DisconnectGamepad),
            (4, () => game.Now += TimeSpan.FromMinutes(PickRandom(clockJumpsInMinutes))),
            (3, () => Device.ScreenSize = PickRandom(windowSizes)),
            (2, Restart),
            (20, auditor.WaitAndCheckScreen),
            (2, auditor.ReturnToHomeScreen),
        ];
        var lots = deeds.SelectMany(deed => Enumerable.Repeat(deed.Act, deed.Weight)).ToArray();
        try
        {
            Scenes.Load(GameScenes.First);
            while (auditor.MinutesPlayed < minutes)
            {
                // In every second match or level, the monkey mostly presses only the keys that confirm. Random presses would
                // end nearly all of them through the pause window.
                bool isCalm = GameBase.Current != null && auditor.PlayCount % 2 == 0 && random.Next(8) > 0;
                (isCalm ? PressAccept : PickRandom(lots))();
                game.RunFrames(PickRandom(pausesInFrames));
                if (isCalm || random.Next(4) == 0)
                {
                    PlayWell();
                }
            }
            auditor.ReturnToHomeScreen();
        }
        catch (Exception fault)
        {
            auditor.Fail(fault is DriverException ? fault.Message : fault.ToString());
        }
    }

    T PickRandom<T>(T[] choice) => choice[random.Next(choice.Length)];

    Vector2 RandomPixel() => new Vector2(random.NextSingle(), random.NextSingle()) * Device.ScreenSize;

    void ClickButton()
    {
        // First chooses a kind of button, then one of that kind. Without this, the many buttons on a map would be pressed
        // far more often than the few beside it.
        var buttons = ScreenSnapshot
            .Take()
            .Elements.OfType<Pressable>()
            .Where(button => VisibleScreen.FindClickablePixel(button) != null);
        if (buttons.GroupBy(button => button.GetType()).ToArray() is { Length: > 0 } kinds)
        {
            Click(PickRandom([.. PickRandom(kinds)]));
        }
    }

    /// <summary>
    /// Presses the next button on the way to a match or level of this mode. Random presses alone would seldom lead
    /// there.
    /// </summary>
    void PressTowards(GameModeType mode)
    {
        switch (MainMenu.Instance?.CurrentContext)
        {
            case MenuContext.None:
                Click(VisibleScreen.FindButton(random.Next(2) == 0 ? "label_career" : PickRandom(homeScreenButtons)));
                break;
            case MenuContext.Career:
                Click(FindTile(mode) ?? FindTile(GameModeType.Career_Basics));
                break;
            case MenuContext.GameMode when game.Menu.CurrentGameMode != GameModeType.QuickMatch:
                ClickMainButton();
                break;
            case MenuContext.Achievements or MenuContext.DailyQuests or MenuContext.Trophies:
                Click(VisibleScreen.FindButton("mainmenu_reward_claim"));
                break;
            case not null:
                PressRandomKey(backKeys);
                break;
        }
    }

    /// <summary>Finds the mode's tile and scrolls towards it; null while the mode is locked.</summary>
    ModeTile? FindTile(GameModeType mode)
    {
        const int WheelSteps = 3;
        var tile = World.FindAll<CareerMode>().FirstOrDefault(one => one.type == mode && !one.tile.Locked)?.tile;
        if (tile != null && VisibleScreen.FindClickablePixel(tile) == null)
        {
            game.Controls.Move(Device.ScreenSize / 2);
            game.Controls.TurnWheel(VisibleScreen.CentrePixelOf(tile).X < 0 ? WheelSteps : -WheelSteps);
        }
        return tile;
    }

    void ClickMainButton() =>
        Click(
            Engine
                .Interface.Stage.Main.Canvases.Select(canvas => canvas.MainButton)
                .LastOrDefault(main => main is { Visible: true })
        );

    /// <summary>Clicks the button once, or several times in quick succession.</summary>
    void Click(Pressable? button)
    {
        if (button == null || VisibleScreen.FindClickablePixel(button) is not { } point)
        {
            return;
        }
        auditor.RecordAction($"clicks {GameDriver.Describe(button)} {(button as Button)?.Icon}");
        do
        {
            game.Controls.Move(point);
            game.Controls.PressAndRelease(Key.MouseLeft);
            game.RunFrames(random.Next(1, 5));
        } while (random.Next(5) == 0);
    }

    void PressRandomKey(Key[] keys)
    {
        var key = PickRandom(keys);
        auditor.RecordAction($"strikes {key}");
        game.Controls.PressAndRelease(key);
    }

    void Hold(Key key)
    {
        auditor.RecordAction($"holds {key}");
        game.Controls.Press(key);
        game.RunFrames(PickRandom(pausesInFrames));
        game.Controls.Release(key);
    }

    void SwitchToOtherWindowAndBack(bool isMinimised)
    {
        auditor.RecordAction("goes to another window");
        game.Controls.ReleaseAll();
        World.ReportFocus(false);
        if (isMinimised)
        {
            World.Pause(true);
        }
        game.RunFrames(3 * PickRandom(pausesInFrames));
        auditor.RecordAction("comes back");
        if (isMinimised)
        {
            World.Pause(false);
        }
        World.ReportFocus(true);
    }

    void DisconnectGamepad()
    {
        auditor.RecordAction("loses the gamepad");
        game.Controls.SetGamepadCount(gamepads: 1);
        game.Controls.PressAndRelease(Key.PadNorth);
        game.RunFrames();
        game.Controls.SetGamepadCount(gamepads: 0);
    }

    void PressAccept() => PressRandomKey(acceptKeys);

    void Restart()
    {
        auditor.KillGame();
        Scenes.Load(GameScenes.First);
    }

    void PlayWell()
    {
        game.RunFrames();
        if (GameBase.Current is not { IsPaused: false, IsLeavingScene: false })
        {
            return;
        }
        game.Controls.ReleaseAll();
        if (PratciseGame.Instance is { Phase: LevelPhase.Playing } level)
        {
            PlayAttempt(level);
        }
        else if (Game.Instance is { bgCanvas.Shown: false, uiGameResultWindow.IsHidden: true } match)
        {
            ShortenMatch(match);
        }
        game.Controls.ReleaseAll();
    }

    void PlayAttempt(PratciseGame level)
    {
        const int MostFrames = 2000;
        auditor.RecordAction("plays an attempt");
        var bot = Bot.CreateFor(level.Data!)!;
        bot.TakeControls(game.Controls, Skill.Good);
        for (int frame = 0; frame < MostFrames && IsPlaying(); frame++)
        {
            bot.Update();
            game.RunFrames();
        }

        bool IsPlaying() => level is { Phase: LevelPhase.Playing, IsPaused: false, HintBubble.IsHidden: true };
    }

    /// <summary>
    /// Brings about a goal or the end of a half, then plays on for a moment. Whole matches would take too much time.
    /// </summary>
    void ShortenMatch(Game match)
    {
        if (match is { IsPlaying: true, LockedByKickoff: false })
        {
            auditor.RecordAction("hurries the match");
            if (random.Next(2) == 0)
            {
                MatchSituations.EndHalf(match);
            }
            else if (random.Next(2) == 0)
            {
                MatchSituations.CauseGoal(match, match.teamA.IsPlayerControlled ? match.teamA : match.teamB);
            }
        }
        var user = User.CreateFor(Skill.Good, game.Controls);
        for (int frame = 3 * PickRandom(pausesInFrames); frame > 0 && match.uiGameResultWindow.IsHidden; frame--)
        {
            user.Play(match, GameDriver.FrameSeconds);
            game.RunFrames();
        }
    }
}
