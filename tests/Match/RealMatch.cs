/// <summary>Plays a whole match in the game's own scenes, without a window. The test presses the user's buttons.</summary>
sealed class RealMatch : IDisposable
{
    public GameDriver Driver { get; } = new();
    public ScriptedInput Controls => Driver.Controls;

    public Game Match => Game.Instance!;
    public GameScore Score => Match.UIGameScore;
    public GameTime Time => Match.UIGameTime;
    public Team UserTeam => Match.teamA.IsPlayerControlled ? Match.teamA : Match.teamB;
    public Team OpponentTeam => Match.OtherTeam(UserTeam);
    public Ball Ball => Strikora.Match.Ball.Instance!;
    public bool IsInMenu => Scenes.Active.Number == Core.SceneMainMenu;

    public void Dispose() => Driver.Dispose();

    /// <summary>Chooses a quick match between two clubs, whose settings may then be changed.</summary>
    public RealMatch ChooseMatch(
        Action<GameInfo>? changeSettings = null,
        bool atHome = true,
        int home = 17,
        int away = 65
    )
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetHomeTeamId(home, atHome, KitType.Home, 0);
        info.SetAwayTeamId(away, !atHome, KitType.Away, 0);
        info.SetQuickMatchGame(TeamType.Club);
        info.SetGameParams(1, 1, 1, SpecialMode.None);
        changeSettings?.Invoke(info);
        return this;
    }

    /// <summary>
    /// Creates the file of achievements, as the menu does at the first start. Without it, no match counts for any
    /// achievement.
    /// </summary>
    public RealMatch CreateAchievements()
    {
        var achievements = new AchievementProgress();
        achievements.Create();
        achievements.SaveProgress();
        return this;
    }

    public RealMatch Open()
    {
        Scenes.Load(Core.SceneMain);
        WaitUntil(() =>
            Game.Instance is { State: GameState.Kickoff or GameState.PenaltyAttacking or GameState.PenaltyDefending }
            || Game.Instance is { AreLineUpsShown: true }
        );
        return this;
    }

    /// <summary>Skips line-ups and camera flight, and kicks off.</summary>
    public RealMatch KickOff()
    {
        if (Match.AreLineUpsShown)
        {
            Match.LineUps.MatchPreviewFinished(true);
        }
        WaitUntil(() => Match.State == GameState.Match && Match.IsWaitingForTap);
        Tap();
        WaitUntil(() => Match is { IsPlaying: true, LockedByKickoff: false });
        return this;
    }

    public void Tap()
    {
        Driver.WaitUntilInputAccepted();
        Controls.Tap(new(640, 250));
        RunFrames(2);
    }

    public void RunFrames(int count = 1) => Driver.RunFrames(count);

    public void Hold(string button, int frames)
    {
        Controls.Press(button);
        RunFrames(frames);
        Controls.Release(button);
    }

    /// <summary>Plays on until the condition holds. Fails if that takes too long.</summary>
    public void WaitUntil(
        Func<bool> condition,
        float timeoutSeconds = 60,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string description = ""
    )
    {
        try
        {
            Driver.WaitUntil(condition, timeoutSeconds, description);
        }
        catch (DriverException failure)
        {
            Assert.Fail($"{failure.Message} {State}");
        }
    }

    /// <summary>Stops the play with a goal, corner, throw-in or goal kick for the team.</summary>
    /// <param name="isAtUpperLine">Whether a corner or throw-in is at the touch line farther from the camera.</param>
    public void Stop(string stoppage, Team team, bool isAtUpperLine = true)
    {
        switch (stoppage)
        {
            case "goal":
                MatchSituations.CauseGoal(Match, team);
                break;
            case "corner":
                MatchSituations.CauseCorner(Match, team, isAtUpperLine);
                break;
            case "throw-in":
                MatchSituations.CauseThrowIn(Match, team, isAtUpperLine);
                break;
            case "goal kick":
                MatchSituations.CauseGoalKick(Match, team);
                break;
            default:
                throw new ArgumentException($"Nothing stops the play with a {stoppage}.");
        }
    }

    /// <summary>Ends the half and waits for its result to show.</summary>
    public void EndHalf()
    {
        MatchSituations.EndHalf(Match);
        WaitUntil(() => !Match.uiGameResultWindow.IsHidden);
    }

    /// <summary>Ends the first half and kicks off the second.</summary>
    public RealMatch ChangeEnds()
    {
        EndHalf();
        PressContinue();
        return KickOff();
    }

    public void EndMatch(int userGoals, int opponentGoals)
    {
        var (home, away) = UserTeam.TeamSide == TeamSide.Home ? (userGoals, opponentGoals) : (opponentGoals, userGoals);
        Score.SetScore(home, away);
        if (Time.IsFirstHalf)
        {
            Time.SetHalfTime();
        }
        MatchSituations.EndHalf(Match);
        WaitUntil(() => !Match.uiGameResultWindow.IsHidden || Match.IsTrophyCelebration);
    }

    /// <summary>
    /// Waits until the ball is in play again. The user's own set pieces are taken with a short press of Shoot.
    /// </summary>
    public void TakeSetPiece()
    {
        WaitUntil(() => Match.transitionScreen is { IsAnimating: false });
        RunFrames(5);
        WaitUntil(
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
                    RunFrames(60);
                }
                return false;
            },
            20
        );
    }

    /// <summary>
    /// Plays on until the menu shows: ends pauses, presses "Continue", takes penalties, and ends each half at once.
    /// </summary>
    public void PlayToMenu()
    {
        for (int frame = 0; !IsInMenu; frame++)
        {
            Assert.True(frame < 60 * 240, $"The match doesn't end: {State}");
            RunFrames();
            if (frame % 30 != 0 || Game.Instance is not { } match)
            {
                continue;
            }
            if (match.IsPaused || match.uiGameResultWindow is { IsHidden: false })
            {
                PressIfVisible("label_continue");
            }
            else if (match is { State: GameState.PenaltyAttacking, CanShootPenalty: true })
            {
                Hold("Shoot", 20);
            }
            else if (match is { IsPlaying: true, State: GameState.Match, IsThrowIn: false })
            {
                MatchSituations.EndHalf(match);
            }
            else
            {
                Controls.PressAndRelease(Key.K);
            }
        }
    }

    string State =>
        Game.Instance is not { } match
            ? "no match"
            : $"{match.State}, playing {match.IsPlaying}, paused {match.IsPaused}, waits for a tap {match.IsWaitingForTap}, ball at {Ball.Position} with {(Ball.Owner as SoccerPlayer)?.PlayerNumber}";

    public void PressContinue()
    {
        RunFrames(30);
        Driver.Press("label_continue");
    }

    /// <summary>Presses a button if it is on the screen. Doesn't wait for it.</summary>
    public void PressIfVisible(string name)
    {
        if (VisibleScreen.FindButton(name) is { } button && VisibleScreen.FindClickablePixel(button) is { } point)
        {
            Controls.Tap(point);
        }
    }

    /// <summary>Takes the kicks of a shoot-out in this order: 1 is a goal, 0 a miss.</summary>
    public void TakePenalties(string kicks)
    {
        foreach (char kick in kicks)
        {
            WaitUntil(() => Match is { CanShootPenalty: true, IsWaitingForTap: false });
            if (kick == '1')
            {
                Match.Goals.Goal(UserTeam, false);
                WaitUntil(() => !Match.goalScorerUi.IsShowing);
                Tap();
            }
            else
            {
                Match.Shootout.BallStopped();
            }
        }
    }
}
