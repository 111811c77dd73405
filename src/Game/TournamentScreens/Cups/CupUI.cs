using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>
/// The map of a cup: the choice of a team, levels whose stars open a gate, the matches behind it and the trophy.
/// </summary>
public abstract partial class CupUI : MapScreen, IConfirmWindowClient
{
    public required CupPanelContent levelInfo;
    public required QualificationGate qualificationGate;
    public required Bublinka bublinka;

    MapStop? focusedStop;
    string language = "";
    float repeatAnimTimer = 10;

    public CupProgress Progress =>
        Menu.Progress.GetGameModeProgress<CupProgress>(Type)
        ?? throw new InvalidOperationException($"The progress of {Type} is missing.");

    protected abstract GameType GameType { get; }
    protected abstract ConfirmWindowContext RestartQuestion { get; }
    protected abstract int MaxStarsAchievementId { get; }

    protected TeamDefinition? MyTeam => Database.Teams.GetTeamById(Menu.Progress.ChosenTeamIdOf(Type));

    protected virtual string ChooseTeamTextKey => "tournament_choose";

    CupTeamNode TeamNode => Map.Stops.OfType<CupTeamNode>().Single();

    public override void SetupMode()
    {
        base.SetupMode();
        foreach (var match in Map.Stops.OfType<CupMatchNode>())
        {
            match.PlayButton?.Clicked += () => MatchButtonClicked(match);
        }
        SetupNodes();
        StartPendingAnimations(GameInfo.Instance);
    }

    public override void Show()
    {
        if (focusedStop != null)
        {
            Map.CentreOn(focusedStop);
            Parts.Canvas.MainButton = focusedStop;
        }
        base.Show();
        if (SelectedStop == null && focusedStop != null)
        {
            FocusOn(focusedStop);
        }
    }

    public override void Hide()
    {
        bublinka.HideBublinka(disable: true);
        base.Hide();
    }

    public override void UpdateTexts()
    {
        // Refreshes the nodes only after a change of language, because a refresh also shows what the next animations are
        // about to reveal.
        if (focusedStop != null && language != Loc.CurrentLanguageLabel)
        {
            RefreshNodes();
            qualificationGate.UpdateQualifyText();
        }
    }

    public override void BackFromRewardScreen()
    {
        SetupNodes();
        focusedStop = TeamNode;
        base.BackFromRewardScreen();
        Menu.NotificationMarks.SetCareerMark(active: false, updateModesUI: true);
    }

    protected abstract CupDefinition? FindLevel(int id);

    /// <summary>Fills the panel with the details of a match.</summary>
    protected abstract void DescribeMatch(CupMatchNode node, CupMatchProgressNode match, CupDefinition level);

    protected override void OnUpdate()
    {
        if (IsHidden)
        {
            return;
        }
        RepeatAnimationTimer();
        bublinka.UpdateBublinka();
    }

    protected override bool FillPanel(MapStop stop)
    {
        if (FindLevel(stop.Id) is not { } level || ProgressOf(stop) is not { } item)
        {
            return false;
        }
        bublinka.HideBublinka(disable: true);
        focusedStop = stop;
        switch (stop)
        {
            case CupLevelNode:
                levelInfo.ShowLevel(level, item, EnergyCostOf(item));
                break;
            case CupTeamNode:
                levelInfo.ShowTeam(MyTeam, ChooseTeamTextKey);
                break;
            case CupMatchNode node when item is CupMatchProgressNode match:
                DescribeMatch(node, match, level);
                break;
            case CupTrophyNode when TrophyOf(stop) is { } trophy:
                levelInfo.ShowTrophy(trophy, item);
                break;
            default:
                return false;
        }
        return true;
    }

    void RepeatAnimationTimer()
    {
        repeatAnimTimer -= Time.UnscaledDelta;
        if (repeatAnimTimer > 0)
        {
            return;
        }
        repeatAnimTimer = GameRandom.Presentation.Range(5f, 8f);
        TeamNode.RepeatAnimation();
        foreach (var level in Map.Stops.OfType<CupLevelNode>())
        {
            level.RepeatAnimation();
        }
        foreach (var leg in Map.Stops.OfType<LoCMatchNode>())
        {
            leg.RepeatAnimation();
        }
    }

    CupProgressNode? ProgressOf(MapStop stop) => Progress.Save?.GetItem(stop.Id);

    TrophyDefinition? TrophyOf(MapStop stop) => Database.Trophies.GetTrophyByCareerId(stop.Id, GameType);

    /// <summary>Shows the current progress on all nodes and chooses the node on which the map opens.</summary>
    void SetupNodes()
    {
        RefreshNodes();
        qualificationGate.Setup(Progress, gain: 0, wasQualified: false);
        focusedStop =
            Map.Stops.FirstOrDefault(CanGiveMissingStars)
            ?? Map.Stops.FirstOrDefault(stop => ProgressOf(stop) is { IsPending: true })
            ?? TeamNode;
    }

    void RefreshNodes()
    {
        language = Loc.CurrentLanguageLabel;
        foreach (var stop in Map.Stops)
        {
            RefreshStop(stop);
        }
        foreach (var link in Map.Links)
        {
            link.OpenFraction = IsLinkOpen(link) ? 1 : 0;
        }
        TeamNode.ExclPointActive(Progress.TrophyIsClaimed);
    }

    void RefreshStop(MapStop stop)
    {
        if (stop is ICupNode node && ProgressOf(stop) is { } item)
        {
            if (stop is LoCMatchNode leg && item is CupMatchProgressNode match)
            {
                leg.CanPlayAgain = match.Completed && Progress.CanPlay(match);
            }
            node.Setup(item, MyTeam, forceLock: stop == stopKeptLocked);
        }
        if (stop is CupLevelNode level)
        {
            level.AlwaysSendsRings = CanGiveMissingStars(level);
        }
    }

    /// <summary>
    /// Whether the line to a stop is drawn as open: if the stop is open or, for a tie, if its teams are known.
    /// </summary>
    bool IsLinkOpen(MapLink link)
    {
        if (link.Target is MapStop stop)
        {
            return stop != stopKeptLocked && ProgressOf(stop) is { Open: true };
        }
        return link.Target is LoCMatchInfo tie ? tie.HasTeams : Progress.QualifyNode is { Open: true };
    }

    /// <summary>
    /// Whether the player should win more stars in this level, because all levels are won but their stars don't suffice.
    /// </summary>
    bool CanGiveMissingStars(MapStop stop) =>
        stop is CupLevelNode && Progress.OpenButCantQualify && ProgressOf(stop) is { NumStars: < Core.MaxStars };
}
