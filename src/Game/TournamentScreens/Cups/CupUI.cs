using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>
/// The map of a cup: the choice of a team, levels whose stars open a gate, the matches behind it and the trophy. The
/// three cups differ in their subclasses and layouts.
/// </summary>
public abstract partial class CupUI : MapScreen, IConfirmWindowClient
{
    public required CupInfo levelInfo;
    public required CupFinalNode finalNode;
    public required Bublinka bublinka;

    MapStop? focusStop;
    string language = "";
    float repeatAnimTimer = 10;

    public CupProgress Progress =>
        Menu.Progress.GetGameModeProgress<CupProgress>(Type)
        ?? throw new InvalidOperationException($"The progress of {Type} is missing.");

    protected abstract GameType GameType { get; }
    protected abstract ConfirmWindowContext RestartQuestion { get; }
    protected abstract int MaxStarsAchievementId { get; }

    protected TeamDefinition? MyTeam => Database.Teams.GetTeamById(Menu.Progress.TeamOf(Type));

    protected virtual string ChooseKey => "tournament_choose";

    CupTeamNode TeamNode => Map.Stops.OfType<CupTeamNode>().Single();

    public override void SetupMode()
    {
        base.SetupMode();
        foreach (var match in Map.Stops.OfType<CupMatchNode>())
        {
            match.PlayButton?.Clicked += () => MatchButtonClicked(match);
        }
        SetupNodes();
        PrepareShow(GameInfo.Instance);
    }

    public override void Show()
    {
        if (focusStop != null)
        {
            Map.CentreOn(focusStop);
            Parts.Canvas.Main = focusStop;
        }
        base.Show();
        if (Selected == null && focusStop != null)
        {
            FocusOn(focusStop);
        }
    }

    public override void Hide()
    {
        bublinka.HideBublinka(disable: true);
        base.Hide();
    }

    public override void UpdateTexts()
    {
        // This is also called right after the set-up. Refreshing the nodes then would spoil an animation that is about
        // to start.
        if (focusStop != null && language != Loc.CurrentLanguageLabel)
        {
            RefreshNodes();
            finalNode.UpdateQualifyText();
        }
    }

    public override void BackFromRewardScreen()
    {
        SetupNodes();
        focusStop = TeamNode;
        base.BackFromRewardScreen();
        Menu.Marks.SetCareerMark(active: false, updateModesUI: true);
    }

    protected abstract CupDefinition? LevelOf(int id);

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

    protected override bool Describe(MapStop stop)
    {
        if (LevelOf(stop.Id) is not { } level || ItemOf(stop) is not { } item)
        {
            return false;
        }
        bublinka.HideBublinka(disable: true);
        focusStop = stop;
        switch (stop)
        {
            case CupLevelNode:
                levelInfo.ShowLevel(level, item, CostOf(item));
                break;
            case CupTeamNode:
                levelInfo.ShowTeam(MyTeam, ChooseKey);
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
        repeatAnimTimer = Chance.ForShow.Range(5f, 8f);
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

    CupProgressNode? ItemOf(MapStop stop) => Progress.Save?.GetItem(stop.Id);

    TrophyDefinition? TrophyOf(MapStop stop) => Database.Trophies.GetTrophyByCareerId(stop.Id, GameType);

    /// <summary>Shows the current progress on all nodes and chooses the node on which the map opens.</summary>
    void SetupNodes()
    {
        RefreshNodes();
        finalNode.Setup(Progress, gain: 0, wasQualified: false);
        focusStop =
            Map.Stops.FirstOrDefault(NeedsMoreStars)
            ?? Map.Stops.FirstOrDefault(stop => ItemOf(stop) is { IsWaiting: true })
            ?? TeamNode;
    }

    void RefreshNodes()
    {
        language = Loc.CurrentLanguageLabel;
        foreach (var stop in Map.Stops)
        {
            Refresh(stop);
        }
        foreach (var link in Map.Links)
        {
            link.Grown = IsOpen(link) ? 1 : 0;
        }
        TeamNode.ExclPointActive(Progress.TrophyIsClaimed);
    }

    void Refresh(MapStop stop)
    {
        if (stop is ICupNode node && ItemOf(stop) is { } item)
        {
            if (stop is LoCMatchNode leg && item is CupMatchProgressNode match)
            {
                leg.CanPlayAgain = match.Completed && Progress.CanPlay(match);
            }
            node.Setup(item, MyTeam, forceLock: stop == keptLocked);
        }
        if (stop is CupLevelNode level)
        {
            level.Beckons = NeedsMoreStars(level);
        }
    }

    /// <summary>
    /// Whether a link is drawn as open. A link to a tie's panel opens when the tie has its teams, one to the gate when
    /// all levels are won.
    /// </summary>
    bool IsOpen(Link link)
    {
        if (link.To is MapStop stop)
        {
            return stop != keptLocked && ItemOf(stop) is { Open: true };
        }
        return link.To is LoCMatchInfo tie ? tie.HasTeams : Progress.QualifyNode is { Open: true };
    }

    /// <summary>
    /// Whether a level can still give stars that the player needs. This holds once all levels are won and the stars
    /// don't suffice.
    /// </summary>
    bool NeedsMoreStars(MapStop stop) =>
        stop is CupLevelNode && Progress.OpenButCantQualify && ItemOf(stop) is { NumStars: < Core.MostStars };
}
