using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>
/// The screen of the daily challenges: a map with five rounds in a ring around a special match, and a ladder of eleven
/// players.
/// </summary>
public sealed partial class DailyChallengesUI : MapScreen
{
    static readonly int[] awayTeams = [62, 19, 84, 76, 4, 5, 96, 97, 65, 9];

    public required Element playerNameWindow;
    public required TextField playerNameInput;
    public required Button playerNameSubmitButton;

    /// <summary>Parent of everything on the screen except the map.</summary>
    public required Element mainWindow;
    public required DailyChallengeLadder ladder;
    public required DailyChallengeInfo levelInfo;
    public required DailyChallengeBonusTexts bonusTexts;
    public required Label timerText;
    public required Button finishCycleButton;
    public required Place[] roundNodePlaces;
    public required Place specialNodePlace;

    /// <summary>
    /// Number of cycles that the computer players have already played when the player enters division 1. In division 2 it is
    /// twice as many, and so on.
    /// </summary>
    public int aiHeadStartCycles = 2;

    DailyChallengeSpecialNode? _specialNode;
    Coroutine? roundWonAnimation;
    bool rewardScreenClaim;

    DailyChallengeProgress Progress =>
        Menu.Progress.GetGameModeProgress<DailyChallengeProgress>(Type)
        ?? throw new InvalidOperationException("The progress of the daily challenges is missing.");

    CareerProgress Basics =>
        Menu.Progress.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics)
        ?? throw new InvalidOperationException("The progress of the career is missing.");

    DailyChallengeCycleItem? SpecialMatchProgress => Progress.Save?.Cycle?.SpecialMode;
    DailyChallengeSpecialDefinition? SpecialMatchDefinition =>
        Database.DailyChallenges.GetSpecialModeById(SpecialMatchProgress?.LevelId ?? 0);

    /// <summary>Trophy of the player's division, or null once it is claimed.</summary>
    TrophyDefinition? UnclaimedTrophy =>
        Progress.Save?.Ladder is { } table
        && Database.Trophies.GetTrophyByChallengeDivision(table.CurrentDivision) is { } trophy
        && !Basics.GetProgressById(trophy.CareerId, out _)
            ? trophy
            : null;

    public override void SetupMode()
    {
        base.SetupMode();
        playerNameInput.Changed += EnterNameUpdate;
        playerNameInput.EditEnded += () =>
        {
            EnterNameUpdate();
            if (Input.Pressed(Key.Enter) || Input.Pressed(Key.NumPadEnter))
            {
                EnterNameSubmit();
            }
            else if (playerNameSubmitButton.Enabled)
            {
                FocusOn(playerNameSubmitButton);
            }
        };
        ShowNameFormOrMap();
    }

    public override void Show()
    {
        base.Show();
        UpdateKitButton();
        HideEndedCycle();

        // With a gamepad or a finger, editing the name would open an on-screen keyboard that covers the screen.
        if (!Progress.HasName && Input.LastUsedDevice is InputDevice.Mouse or InputDevice.Keys)
        {
            playerNameInput.BeginEdit();
            Input.IgnorePressesBriefly(); // prevents a double click from ending the editing at once
        }
    }

    public override void ShowWithoutReset()
    {
        base.ShowWithoutReset();
        UpdateKitButton();
        HideEndedCycle();
    }

    public override void UpdateTexts()
    {
        if (_specialNode == null || Progress.Save is not { Ladder: { } table } save)
        {
            return;
        }
        ladder.Setup(table);
        bonusTexts.Show(save.DoubleRewards, WillBePromoted ? table.CurrentDivision + 1 : null);
        _specialNode.UpdateUnlockText();
        shownSecondsLeft = -1;
    }

    public void EnterNameSubmit()
    {
        string name = playerNameInput.Text.Trim();
        if (Progress.HasName || name == "")
        {
            return;
        }
        using (SafeFile.BeginTransaction())
        {
            (Progress.Save ?? Progress.Create()).SetName(name);
            Progress.StartNewCycle(doubleRewards: false, division: 0);
            Progress.CreateLadder(aiHeadStartCycles);
            Progress.SaveProgress(saveTimeout: true);
            Menu.AchievementTracker.AchievementUpdate(Core.AchievementDailyChallengeProfileId, save: true);
            Preferences.SetInt(AchievementTracker.DailyChallengeStreakKey, 1);
            Preferences.Save();
        }
        Stage.Main.AnimateAutomaticScreenChange(); // the Enter key doesn't start this animation by itself
        ShowNameFormOrMap();
        Menu.NotificationMarks.SetCareerMark(active: false, updateModesUI: true);
        AudioManager.PlayClick();
    }

    /// <summary>Opens the kit selection of the career, because the challenges are played with the career's club.</summary>
    public override void ChooseKitClicked()
    {
        if (IsBlocked)
        {
            return;
        }
        ClearSelectedLevel();
        AudioManager.PlayClick();
        Menu.ChooseKitWindowClicked(GameModeType.Career_Basics);
    }

    public void RewardsButton()
    {
        ClearSelectedLevel();
        ladder.RewardsTab();
    }

    public override void BackFromRewardScreen()
    {
        base.BackFromRewardScreen();
        _waitingForResultScreen = false;
        if (rewardScreenClaim)
        {
            rewardScreenClaim = false;
            SetupNodes();
            Select(_specialNode!);
        }
    }

    protected override bool FillPanel(MapStop stop)
    {
        if (stop != _specialNode)
        {
            if (
                Database.DailyChallenges.GetLevelDataById(stop.Id) is not { } level
                || !Progress.GetProgressById(stop.Id, out var round)
            )
            {
                return false;
            }
            levelInfo.ShowRound(level, round, Progress.Save!.DoubleRewards);
        }
        else if (SpecialMatchProgress is { Open: true } && UnclaimedTrophy is { } trophy)
        {
            levelInfo.ShowTrophy(trophy);
        }
        else if (SpecialMatchDefinition is { } mode)
        {
            levelInfo.ShowSpecialMatch(mode, SpecialMatchProgress!.Open);
        }
        return stop != _specialNode || SpecialMatchDefinition != null;
    }

    protected override void Play(MapStop stop)
    {
        if (stop != _specialNode)
        {
            PlayRound(stop.Id);
        }
        else if (SpecialMatchProgress is { Open: true } special)
        {
            if (ClaimTrophy() is { } trophy)
            {
                rewardScreenClaim = true;
                ShowTrophy(trophy);
            }
            else
            {
                PreviewSpecialMatch(special);
            }
        }
    }

    protected override void OnUpdate()
    {
        bool isUsable = !IsHidden && CanEndCycle && !Input.AcceptsOnlyBack;
        secondsUntouched = isUsable ? secondsUntouched + Time.UnscaledDelta : 0;
        if (IsHidden || _specialNode == null)
        {
            return;
        }
        // The ladder stays visible until the panel has slid over it.
        ladder.root.Shown = !Panel.IsOpen || Panel.IsSliding;
        ladder.root.IsLeaving = Panel.IsOpen;
        UpdateTimerText();
        if (!_cycleIsEnding)
        {
            ShowMapAndLadder(true); // something else runs before the news
        }
    }

    void UpdateKitButton() => Parts.KitButton.Shown = Progress.HasName && Menu.Progress.SelectedCareerTeamID > 0;

    void EnterNameUpdate() => playerNameSubmitButton.Enabled = !string.IsNullOrWhiteSpace(playerNameInput.Text);

    void ShowNameFormOrMap()
    {
        bool hasName = Progress.HasName;
        playerNameWindow.Shown = !hasName;
        ShowMapAndLadder(hasName);
        UpdateKitButton();
        if (hasName)
        {
            SetupNodes();
            return;
        }
        EnterNameUpdate();
        FocusOn(playerNameInput);
    }

    void SetupNodes()
    {
        if (Progress.Save is not { Cycle: { } cycle } save)
        {
            return;
        }
        roundWonAnimation?.Stop();
        Map.RemoveStopsAndLinks();
        var rounds = cycle.Items.ToList();
        int justWon = rounds.FindIndex(round => round.LevelId == JustWonLevelId);
        GameInfo.Instance.CareerAnim &= justWon < 0;

        var nodes = rounds
            .Select((round, i) => Map.AddStop(new DailyChallengeNode(roundNodePlaces[i], i + 1) { Id = round.LevelId }))
            .ToList();
        for (int i = 0; i < nodes.Count; i++)
        {
            nodes[i].Setup(rounds[i], save.DoubleRewards, locked: justWon >= 0 && i == justWon + 1);
            Map.AddLink(nodes[i], nodes[(i + 1) % nodes.Count], open: rounds[i].Completed && i != justWon);
        }
        bool wonLast = justWon == nodes.Count - 1;
        var special = Map.AddStop(
            new DailyChallengeSpecialNode(specialNodePlace) { Id = SpecialMatchDefinition?.UniqueID ?? 0 }
        );
        special.Setup(cycle.SpecialMode, cycle.IsComplete && !wonLast, forceClose: wonLast);
        _specialNode = special;
        finishCycleButton.Shown = cycle.IsComplete;
        UpdateTexts();

        int next = rounds.FindIndex(round => !round.Completed);
        FocusOn(next < 0 ? special : nodes[next]);
        if (wonLast)
        {
            roundWonAnimation = Animate(AnimateSpecialMatchUnlock(special));
        }
        else if (justWon >= 0)
        {
            roundWonAnimation = Animate(
                OpenStops(
                    [nodes[justWon + 1]],
                    node => node.Setup(rounds[justWon + 1], save.DoubleRewards, locked: false)
                )
            );
        }
    }

    /// <summary>Id of the round that the player has just won for the first time, or 0.</summary>
    static int JustWonLevelId =>
        GameInfo.Instance is { GameType: GameType.DailyChallenge, CareerAnim: true } info ? info.PratciseId : 0;

    IEnumerator<Wait> AnimateSpecialMatchUnlock(DailyChallengeSpecialNode special)
    {
        yield return Wait.For(Run(GrowLinks([Map.Links[^1]])));
        yield return Wait.For(
            Run(
                OpenStops(
                    [special],
                    node => node.Setup(SpecialMatchProgress, Progress.CycleIsComplete, forceClose: false)
                )
            )
        );
    }

    void PlayRound(int levelId)
    {
        int practice = Database.DailyChallenges.GetLevelDataById(levelId)?.PratciseId ?? 0;
        if (
            Database.Pratcises.GetPratciseById(practice) == null
            || !Progress.GetProgressById(levelId, out var round)
            || !round.Open
        )
        {
            return;
        }
        PayAndStartLevel(
            DailyChallengeInfo.EnergyCostOf(round),
            () =>
            {
                GameInfo.Instance.ResetGame();
                GameInfo.Instance.SetChallengeGame(levelId, SpecialMode.None);
                Menu.PlayPratciseClicked(isPratciseMatch: false);
            }
        );
    }

    /// <summary>
    /// Gives the player the trophy and the special mode of the division. Returns null if the player already has them.
    /// </summary>
    TrophyDefinition? ClaimTrophy()
    {
        if (UnclaimedTrophy is not { } trophy)
        {
            return null;
        }
        using var together = SafeFile.BeginTransaction();
        Basics.ClaimDivisionTrophy(trophy, SpecialMatchDefinition);
        Basics.SaveProgress();
        Menu.AchievementTracker.AchievementUpdate(
            SpecialModeAchievements.AchievementIdFor(SpecialMatchDefinition?.ModeType ?? SpecialMode.None),
            save: true
        );
        return trophy;
    }

    void PreviewSpecialMatch(DailyChallengeCycleItem special)
    {
        int home = Menu.Progress.SelectedCareerTeamID;
        if (home <= 0 || SpecialMatchDefinition is not { ModeType: not SpecialMode.None } mode)
        {
            return;
        }
        if (!special.Seen)
        {
            special.Seen = true;
            Progress.SaveProgress();
            _specialNode!.HasAttentionBadge = false;
        }
        int[] opponents = [.. awayTeams.Where(team => team != home)];
        int away = opponents[GameRandom.Range(0, opponents.Length)];
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetChallengeGame(mode.Id, mode.ModeType);
        info.SetHomeTeamId(home, isPc: true, KitType.Home, 0);
        info.SetAwayTeamId(away, isPc: false, KitType.Away, 0);
        Menu.ShowMatchPreview(GameType.DailyChallenge, home, away, mode.LocalizedTitle, mode.StadiumId, playCost: 0);
    }
}
