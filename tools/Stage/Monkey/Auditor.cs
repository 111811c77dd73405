using Strikora.Menu;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Checks the running game for errors while the <see cref="Monkey"/> presses random buttons.</summary>
sealed class Auditor
{
    const int MaxReportedActions = 14;
    const int FramesBetweenChecks = 15;
    const float SecondsBeforeScreenCheck = 2;

    /// <summary>
    /// Largest number of frames from the payment of energy to the beginning of the match or level it pays for.
    /// </summary>
    const int MaxFramesToStart = 600;

    readonly GameDriver game;
    readonly bool printsAllActions;
    readonly Queue<string> actions = [];
    long frameCount;
    int energy;
    ProgressSnapshot? lastSnapshot;
    ProgressSnapshot? snapshotBeforeKill;
    GameBase? lastGame;
    bool wasLevelOver;
    long? energyPaymentFrame;

    public Auditor(GameDriver game, bool printsAllActions)
    {
        this.game = game;
        this.printsAllActions = printsAllActions;
        game.BeforeFrame = Watch;
    }

    public double MinutesPlayed => frameCount * GameDriver.FrameSeconds / 60.0;

    /// <summary>Number of matches and levels that have begun.</summary>
    public int PlayCount { get; private set; }
    public int CoinPayoutCount { get; private set; }
    public List<string> Faults { get; } = [];

    static string CurrentScreen =>
        MainMenu.Instance is { } menu ? $"{menu.CurrentContext}/{menu.CurrentGameMode}" : Scenes.Active.Name;

    public void RecordAction(string action)
    {
        actions.Enqueue($"  {frameCount} {CurrentScreen}: {action}");
        if (printsAllActions || actions.Count > MaxReportedActions)
        {
            string oldest = actions.Dequeue();
            if (printsAllActions)
            {
                Console.Error.WriteLine(oldest);
            }
        }
    }

    /// <summary>Reports an error together with the actions that led to it.</summary>
    public void Fail(string fault)
    {
        if (!Faults.Contains(fault))
        {
            Faults.Add(fault);
            Console.Error.WriteLine(
                $"{string.Join('\n', actions)}\nERROR in frame {frameCount}, {CurrentScreen}: {fault}"
            );
        }
    }

    public void KillGame()
    {
        RecordAction("kills the game");
        Watch();
        snapshotBeforeKill ??= MainMenu.Instance is { HasStarted: true } ? lastSnapshot : null;
        energyPaymentFrame = null;
        game.Kill();
    }

    public void WaitAndCheckScreen()
    {
        RecordAction("rests");
        game.Controls.ReleaseAll();
        game.RunSeconds(SecondsBeforeScreenCheck);
        if (VisibleScreen.Shows("quit_confirm") && game.Menu.CurrentContext != MenuContext.None)
        {
            Fail("The question whether to leave the game shows outside the home screen.");
        }
        if (
            GameBase.Current is { IsPaused: true, IsLeavingScene: false, confirmWindow.IsUp: false }
            && !VisibleScreen.Shows("pause_title")
        )
        {
            Fail("The game is paused, but the pause window doesn't show.");
        }
        if (GameBase.Current is { IsPaused: false, IsLeavingScene: false } && VisibleScreen.Shows("pause_title"))
        {
            Fail("Play goes on behind the pause window.");
        }
    }

    public void ReturnToHomeScreen()
    {
        RecordAction("walks home");
        game.ReturnToHomeScreen();
    }

    void Watch()
    {
        frameCount++;
        if (frameCount % FramesBetweenChecks == 0)
        {
            foreach (string fault in LoggedErrors.TakeUnexpected().Concat(ScreenCheck.FindErrors(hasSettled: false)))
            {
                Fail(fault);
            }
        }
        if (MainMenu.Instance is { HasStarted: true } menu)
        {
            CheckProgress(ProgressSnapshot.Take(menu, snapshotBeforeKill == null ? lastSnapshot : null));
        }
        CheckEnergy();
    }

    void CheckProgress(ProgressSnapshot now)
    {
        if (snapshotBeforeKill is { } lost && lost with { ClaimedQuests = now.ClaimedQuests } != now)
        {
            Fail($"A restart has changed what was saved: {lost} became {now}.");
        }
        snapshotBeforeKill = null;
        if (lastSnapshot is { } before && now.Coins > before.Coins)
        {
            CoinPayoutCount++;
            if (
                now.ClaimedAchievementProgress <= before.ClaimedAchievementProgress
                && now.ClaimedQuests <= before.ClaimedQuests
                && now.ClaimedRewardTrackSteps <= before.ClaimedRewardTrackSteps
            )
            {
                Fail($"Coins were added without a claimed reward: {before}, then {now}.");
            }
        }
        if (lastSnapshot?.Belongings is { } had && !now.Belongings.Includes(had))
        {
            Fail($"Something has been lost: {had}, then {now.Belongings}.");
        }
        lastSnapshot = now;
    }

    void CheckEnergy()
    {
        int now = Energy.Instance.EnergyCount;
        if (now < energy)
        {
            RecordAction($"pays {energy - now} energy");
            if (energyPaymentFrame != null || now < 0)
            {
                Fail("Energy was taken twice for one game, or more than there was.");
            }
            energyPaymentFrame = frameCount;
        }
        energy = now;

        bool isOver = PratciseGame.Instance is { Phase: >= LevelPhase.Over };
        if (GameBase.Current is { } current && (current != lastGame || (wasLevelOver && !isOver)))
        {
            PlayCount++;
            RecordAction($"begins {GameInfo.Instance.GameType} {GameInfo.Instance.PratciseId}");
            if (energyPaymentFrame == null && !NeedsNoEnergy(GameInfo.Instance))
            {
                Fail($"{GameInfo.Instance.GameType} {GameInfo.Instance.PratciseId} began without energy.");
            }
            energyPaymentFrame = null;
        }
        lastGame = GameBase.Current;
        wasLevelOver = isOver;
        if (frameCount - energyPaymentFrame > MaxFramesToStart)
        {
            Fail("Energy was taken, and no game began.");
            energyPaymentFrame = null;
        }
    }

    static bool NeedsNoEnergy(GameInfo info) =>
        info.GameType == GameType.QuickMatch
        || info is { GameType: GameType.DailyChallenge, SpecialMode: not SpecialMode.None }
        || (
            info.GameType == GameType.Pratcise
            && Database.Career.GetLevelDataById(info.PratciseId)!.Type == CareerNodeType.Special
        );
}
