/// <summary>
/// Plays a whole match in the game's own scenes, without a window. The test presses the user's buttons.
/// </summary>
sealed class RealMatch : IDisposable
{
    public GameDriver Driver { get; } = new();
    public ScriptedInput Player => Driver.Player;

    public Game Match => Game.Instance!;
    public GameScore Score => Match.UIGameScore;
    public GameTime Time => Match.UIGameTime;
    public Team Mine => Match.teamA.IsPlayerControlled ? Match.teamA : Match.teamB;
    public Team Theirs => Match.OtherTeam(Mine);
    public Ball Ball => Strikora.Match.Ball.Instance!;
    public bool IsInMenu => Scenes.Active.Number == Core.SceneMainMenu;

    public void Dispose() => Driver.Dispose();

    /// <summary>Chooses a quick match between two clubs, whose settings may then be changed.</summary>
    public RealMatch Choose(Action<GameInfo>? mode = null, bool atHome = true, int home = 17, int away = 65)
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetHomeTeamId(home, atHome, KitType.Home, 0);
        info.SetAwayTeamId(away, !atHome, KitType.Away, 0);
        info.SetQuickMatchGame(TeamType.Club);
        info.SetGameParams(1, 1, 1, SpecialMode.None);
        mode?.Invoke(info);
        return this;
    }

    /// <summary>
    /// Creates the file of achievements, as the menu does at the first start. Without it, no match counts for any
    /// achievement.
    /// </summary>
    public RealMatch CountAchievements()
    {
        var achievements = new AchievementProgress();
        achievements.Create();
        achievements.SaveProgress();
        return this;
    }

    public RealMatch Open()
    {
        Scenes.Load(Core.SceneMain);
        Await(() =>
            Game.Instance is { State: GameState.Kickoff or GameState.PenaltyAttacking or GameState.PenaltyDefending }
            || Game.Instance is { ShowsLineUps: true }
        );
        return this;
    }

    /// <summary>Skips line-ups and camera flight, and kicks off.</summary>
    public RealMatch KickOff()
    {
        if (Match.ShowsLineUps)
        {
            Match.LineUps.MatchPreviewFinished(true);
        }
        Await(() => Match.State == GameState.Match && Match.IsWaitingForTap);
        Tap();
        Await(() => Match is { IsPlaying: true, LockedByKickoff: false });
        return this;
    }

    /// <summary>Touches the screen somewhere on the pitch.</summary>
    public void Tap()
    {
        Driver.AwaitAttention();
        Player.Tap(new(640, 250));
        Frames(2);
    }

    public void Frames(int count = 1) => Driver.Frames(count);

    public void Hold(string button, int frames)
    {
        Player.Press(button);
        Frames(frames);
        Player.Release(button);
    }

    /// <summary>Plays on until the condition holds. Fails if that takes too long.</summary>
    public void Await(
        Func<bool> condition,
        float seconds = 60,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = ""
    )
    {
        try
        {
            Driver.Await(condition, seconds, what);
        }
        catch (DriverException failure)
        {
            Assert.Fail($"{failure.Message} {State}");
        }
    }

    /// <summary>Stops the play with a goal, corner, throw-in or goal kick for the team.</summary>
    /// <param name="top">Whether a corner or throw-in is at the touch line farther from the camera.</param>
    public void Stop(string what, Team team, bool top = true)
    {
        switch (what)
        {
            case "goal":
                Moments.Goal(Match, team);
                break;
            case "corner":
                Moments.Corner(Match, team, top);
                break;
            case "throw-in":
                Moments.ThrowIn(Match, team, top);
                break;
            case "goal kick":
                Moments.GoalKick(Match, team);
                break;
            default:
                throw new ArgumentException($"Nothing stops the play with a {what}.");
        }
    }

    /// <summary>Ends the half and waits for its result to show.</summary>
    public void EndHalf()
    {
        Moments.EndHalf(Match);
        Await(() => !Match.uiGameResultWindow.IsHidden);
    }

    /// <summary>Ends the first half and kicks off the second.</summary>
    public RealMatch ChangeEnds()
    {
        EndHalf();
        Continue();
        return KickOff();
    }

    /// <summary>Ends the second half with this score.</summary>
    public void EndWith(int mine, int theirs)
    {
        var (home, away) = Mine.TeamSide == TeamSide.Home ? (mine, theirs) : (theirs, mine);
        Score.SetScore(home, away);
        if (Time.IsFirstHalf)
        {
            Time.SetHalfTime();
        }
        Moments.EndHalf(Match);
        Await(() => !Match.uiGameResultWindow.IsHidden || Match.IsWaitingForFinalTap);
    }

    /// <summary>
    /// Waits until the ball is in play again. The user's own set pieces are taken with a short press of Shoot.
    /// </summary>
    public void TakeSetPiece()
    {
        Await(() => Match.transitionScreen is { IsAnimating: false });
        Frames(5);
        Await(
            () =>
            {
                if (Match is { IsPlaying: true, IsThrowIn: false, State: GameState.Match } && !Ball.HasOwner)
                {
                    return true;
                }
                if (
                    Match.ControlledPlayer is { } taker
                    && (Ball.Owner == taker || Match.SetPieces.IsStandardTaker((SoccerPlayer)taker))
                )
                {
                    Hold("Shoot", 15);
                    Frames(60);
                }
                return false;
            },
            20
        );
    }

    /// <summary>
    /// Plays on until the menu shows: ends pauses, presses "Continue", takes penalties, and ends each half at once.
    /// </summary>
    public void PlayToTheMenu()
    {
        for (int frame = 0; !IsInMenu; frame++)
        {
            Assert.True(frame < 60 * 240, $"The match doesn't end: {State}");
            Frames();
            if (frame % 30 != 0 || Game.Instance is not { } match)
            {
                continue;
            }
            if (match.IsPaused || match.uiGameResultWindow is { IsHidden: false })
            {
                Click("label_continue");
            }
            else if (match is { State: GameState.PenaltyAttacking, CanShootPenalty: true })
            {
                Hold("Shoot", 20);
            }
            else if (match is { IsPlaying: true, State: GameState.Match, IsThrowIn: false })
            {
                Moments.EndHalf(match);
            }
            else
            {
                Player.Strike(Key.K);
            }
        }
    }

    string State =>
        Game.Instance is not { } match
            ? "no match"
            : $"{match.State}, playing {match.IsPlaying}, paused {match.IsPaused}, waits for a tap {match.IsWaitingForTap}, ball at {Ball.Position} with {(Ball.Owner as SoccerPlayer)?.PlayerNumber}";

    public void Continue()
    {
        Frames(30);
        Driver.Press("label_continue");
    }

    /// <summary>Clicks a button, if it is on the screen.</summary>
    public void Click(string name)
    {
        if (Sight.Button(name) is { } button && Sight.PointOn(button) is { } point)
        {
            Player.Tap(point);
        }
    }

    /// <summary>Takes the kicks of a shoot-out in this order: 1 is a goal, 0 a miss.</summary>
    public void Kicks(string kicks)
    {
        foreach (char kick in kicks)
        {
            Await(() => Match is { CanShootPenalty: true, IsWaitingForTap: false });
            if (kick == '1')
            {
                Match.Goals.Goal(Mine, false);
                Await(() => !Match.goalScorerUi.IsShowing);
                Tap();
            }
            else
            {
                Match.Shootout.BallStopped();
            }
        }
    }
}
