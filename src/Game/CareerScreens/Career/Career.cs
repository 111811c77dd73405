using Engine.Interface;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>The career map. It leads from the choice of a club through drills and matches to the last trophy.</summary>
public sealed class Career : MapScreen
{
    /// <summary>Types of open nodes in the order in which the focus button jumps to them.</summary>
    static readonly CareerNodeType[] priorityList =
    [
        CareerNodeType.Reward,
        CareerNodeType.Interactive,
        CareerNodeType.Pratcise,
        CareerNodeType.Special,
    ];

    public required IReadOnlyList<CareerNode> nodes;
    public required CareerDetailWindow descriptionWindow;
    public required CareerHints hints;
    public required Element focusButtonIcon;

    CareerProgress Progress =>
        Menu.Progress.GetGameModeProgress<CareerProgress>(Type)
        ?? throw new InvalidOperationException("The progress of the career is missing.");

    TeamDefinition? Club => Database.Teams.GetTeamById(Menu.Progress.SelectedCareerTeamID);

    /// <summary>Nodes that are open but not completed, in the order of <see cref="priorityList"/>.</summary>
    List<CareerNode> PendingNodes => SortByPriority(nodes.Where(node => node.State == NodeState.Open));

    static List<CareerNode> SortByPriority(IEnumerable<CareerNode> nodes) =>
        [.. nodes.OrderBy(node => Array.IndexOf(priorityList, node.Type))];

    public override void SetupMode()
    {
        base.SetupMode();
        Progress.AddMissingNodes();
        Progress.SaveProgress();

        var info = GameInfo.Instance;
        var played =
            info.GameType == GameType.Pratcise ? nodes.FirstOrDefault(node => node.Id == info.PratciseId) : null;
        bool wasWon = played != null && info.CareerAnim;
        foreach (var node in nodes)
        {
            bool isNew =
                wasWon && StateOf(node) == NodeState.Open && node.Definition.PreviousNodes.Contains(played!.Id);
            ShowNode(node, isNew ? NodeState.Locked : StateOf(node));
        }
        var first = (IsBackFromGame || wasWon ? played : null) ?? PendingNodes.FirstOrDefault() ?? nodes[^1];
        Map.CentreOn(first);
        FocusOn(first);
        Run(FocusIconRotate());
        Map.Scrolled += ShowFocusHintIfNoPendingNodeVisible;
        if (wasWon)
        {
            info.CareerAnim = false;
            Animate(AnimateOpenedNodes());
        }
    }

    public override void Show()
    {
        base.Show();

        // Selects the node for choosing a club if the player has none, unless another node or the team selection is open.
        bool isIdle = SelectedStop == null && !Menu.PreviousSelectedContext.isTeamSelection;
        if (Club == null && isIdle && PendingNodes is [{ Type: CareerNodeType.Interactive } first, ..])
        {
            Select(first);
        }
    }

    public override void UpdateTexts()
    {
        foreach (var node in nodes)
        {
            node.UpdateLabel();
        }
    }

    public override bool UpdateSelectedTeam()
    {
        CompleteNode(GetNodeByType(CareerNodeType.Interactive));
        return false;
    }

    public override void NodeClicked(MapStop stop)
    {
        // The map is about to move, and a hint would cover its nodes.
        hints.Hide();
        base.NodeClicked(stop);
    }

    public override void ChooseKitClicked()
    {
        hints.KitBubble.Shown = false;
        base.ChooseKitClicked();
    }

    /// <summary>Selects the next open node with each press of the focus button.</summary>
    public void FocusClicked()
    {
        if (Map.IsScrolling || IsBlocked)
        {
            return;
        }
        hints.FocusBubble.Shown = false;
        AudioManager.PlayClick();
        SelectNextPendingNode();
    }

    protected override bool FillPanel(MapStop stop)
    {
        var node = (CareerNode)stop;
        bool isSpecial = node.Type == CareerNodeType.Special;
        if (isSpecial && Progress.GetProgressById(node.Id, out var state) && state is { Open: true, Seen: false })
        {
            state.Seen = true;
            Progress.SaveProgress();
        }
        descriptionWindow.Show(node.Definition, node.State, Club);
        return true;
    }

    protected override string GetPlayButtonNote(MapStop stop)
    {
        var level = ((CareerNode)stop).Definition;
        CareerNode[] missing =
        [
            .. nodes.Where(node => level.PreviousNodes.Contains(node.Id) && node.State != NodeState.Done),
        ];
        return missing switch
        {
            _ when level.Type != CareerNodeType.Pratcise => "",
            [] when CareerLevelStarter.RequiresClubChoice(level, Club) => Loc.Get("label_pickteam"),
            [] => base.GetPlayButtonNote(stop),
            [{ Type: CareerNodeType.Interactive }, ..] => Loc.Get("label_pickteam"),
            _ => Loc.GetFormatted(
                "career_unlock_trophy",
                string.Join(" + ", missing.Select(node => node.Definition.LocalizedTitle))
            ),
        };
    }

    protected override void Play(MapStop stop)
    {
        var node = (CareerNode)stop;
        if (CareerLevelStarter.RequiresClubChoice(node.Definition, Club))
        {
            ClearSelectedLevel();
            Menu.OpenTeamSelection(Type);
        }
        else if (node.Type == CareerNodeType.Reward)
        {
            Claim(node);
        }
        else if (CareerLevelStarter.CanStart(node.Definition))
        {
            int cost = CareerLevelStarter.EnergyCostOf(node.Definition, isCompleted: node.State == NodeState.Done);
            PayAndStartLevel(cost, () => StartLevel(node.Definition));
        }
    }

    CareerNode GetNodeByType(CareerNodeType nodeType) => nodes.First(node => node.Type == nodeType);

    /// <summary>Completes a node that isn't played on the pitch. The first time, this opens the nodes that follow.</summary>
    void CompleteNode(CareerNode node)
    {
        if (Progress.CompleteNode(node.Id))
        {
            Animate(AnimateOpenedNodes(showsFocusHint: true));
        }
        ShowNode(node, NodeState.Done);
    }

    NodeState StateOf(CareerNode node) =>
        CareerNode.StateOf(Progress.GetProgressById(node.Id, out var state) ? state : null);

    void ShowNode(CareerNode node, NodeState state)
    {
        node.UpgradeProgress(state);
        node.Picture = node.Type == CareerNodeType.Interactive ? Club?.Badge : null;
        foreach (var link in Map.LinksTo(node))
        {
            link.OpenFraction = state == NodeState.Locked ? 0 : 1;
        }
    }

    /// <summary>
    /// Plays the unlock animation of all nodes that have opened since the map was drawn, and selects the first of them.
    /// </summary>
    IEnumerator<Wait> AnimateOpenedNodes(bool showsFocusHint = false)
    {
        CareerNode[] opened =
        [
            .. nodes.Where(node => node.State == NodeState.Locked && StateOf(node) != NodeState.Locked),
        ];
        foreach (var node in nodes.Except(opened))
        {
            ShowNode(node, StateOf(node));
        }
        if (opened is not [var first, ..])
        {
            SelectNextPendingNode();
            yield break;
        }
        Map.ScrollToStop(first, LinkAnimationSeconds);
        yield return Wait.For(Run(OpenStops(opened, node => ShowNode(node, StateOf(node)))));
        Menu.NotificationMarks.SetCareerMark(active: false, updateModesUI: true);
        if (showsFocusHint)
        {
            hints.ShowFocusHintOnce();
        }
        hints.ShowKitHintOnce();
        Select(first);
    }

    void SelectNextPendingNode()
    {
        var all = SortByPriority(nodes);
        var afterSelected = all.SkipWhile(node => node != SelectedStop).Skip(1);
        var next = afterSelected.Concat(all).FirstOrDefault(node => node.State == NodeState.Open);
        if (next == null)
        {
            Map.ScrollSlowlyTo(nodes.MaxBy(node => node.Rect.X)!);
        }
        else if (next == SelectedStop)
        {
            Map.ScrollSlowlyTo(next);
        }
        else
        {
            Select(next);
        }
    }

    /// <summary>Rotates the focus button's icon every 4 to 6 seconds to draw attention to it.</summary>
    IEnumerator<Wait> FocusIconRotate()
    {
        const float TurnTime = .5f;
        while (true)
        {
            yield return Wait.Seconds(GameRandom.Presentation.Range(4f, 6f));
            for (float share = 0; share < 1; )
            {
                yield return Wait.NextFrame;
                share = Math.Min(1, share + Time.Delta / TurnTime);
                focusButtonIcon.Rotation = Maths.SmoothStep(0, 180, share);
            }
        }
    }

    void ShowFocusHintIfNoPendingNodeVisible()
    {
        if (!IsHidden && !Map.IsScrolling && !PendingNodes.Exists(Map.IsVisible))
        {
            hints.ShowFocusHintOnce();
        }
    }

    void StartLevel(CareerDefinition level)
    {
        Progress.GetCurrentKit(out var kitType, out int kitId);
        CareerLevelStarter.Prepare(level, Menu.Progress.SelectedCareerTeamID, kitType, kitId);
        Menu.PlayPratciseClicked(isPratciseMatch: CareerLevelStarter.MatchOf(level) != null);
    }

    void Claim(CareerNode node)
    {
        if (Database.Trophies.GetTrophyByCareerId(node.Id, GameType.Pratcise) is not { } trophy)
        {
            return;
        }
        using (SafeFile.BeginTransaction())
        {
            if (!Progress.ClaimTrophy(trophy))
            {
                return;
            }
            AchievementTracker.StoreUncountedTrophy(trophy);
            if (trophy.ID == Core.LastBasicsTrophyId)
            {
                RequestUnlockAnimations();
            }
        }
        Menu.NotificationMarks.SetTrophyMark(updateHome: true);
        Menu.NotificationMarks.SetCareerMark(active: false, updateModesUI: true);
        Animate(AnimateOpenedNodes());
        ShowTrophy(trophy);
    }

    /// <summary>Stores the preferences that make the other screens play their unlock animations.</summary>
    void RequestUnlockAnimations()
    {
        foreach (string key in (string[])[MainMenuButtonsWindow.UnlockKey, AchievementUI.CategoriesUnlockedKey])
        {
            if (Preferences.GetInt(key) == 0)
            {
                Preferences.SetInt(key, MainMenuButtonsWindow.UnlockAnimationPendingValue);
            }
        }
        Preferences.SetInt(Core.ResultCodeKey, Core.TypePratcise);
        Preferences.Save();
        Menu.AchievementTracker.DailyQuestsProgressReset();
    }
}
