using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The season's screen: the league table, short or in full, the player's fixtures and the next match.</summary>
public sealed class SeasonMainTable : FixtureScreen
{
    public required Element mainTableCanvas;
    public required Element tableRowContainer;
    public required Func<Place, SeasonTableRow> tableRowPrefab;
    public required Element scheduleRowContainer;
    public required Func<Place, SeasonScheduleRow> scheduleRowPrefab;
    public required Button expandButton;
    public required Button startNewButton;

    public required Element tableDetailCanvas;
    public required Element tableDetailRowContainer;
    public required Func<Place, SeasonTableRow> tableRowDetailPrefab;
    public required Button collapseButton;

    public required Element goNextMatch;
    public required Label nextMatchTitle;
    public required Image nextMatchHomeTeamLogo;
    public required Image nextMatchAwayTeamLogo;
    public required Button playButton;
    public required FinalStandingPanel goComplete;

    public bool IsDetailView => tableDetailCanvas.Shown;

    public override CompetitionResult? Result =>
        NextMatch == null && Menu.Progress.GetSeasonProgress() is { } table
            ? CompetitionResult.OfSeason(table.GetPosition(TeamId))
            : null;

    public override TeamStats? SquadStats => LoadSquadStats(Menu.Progress.GetSeasonProgress());

    protected override string NextMatchTitle => Loc.GetFormatted("match_num", NextMatch?.Round);

    Button MainButton => NextMatch != null ? playButton : startNewButton;

    public override void Setup()
    {
        Clear();
        if (Menu.Progress.GetSeasonProgress() is not { } table || Menu.Progress.GetSeasonSchedule() is not { } schedule)
        {
            return;
        }
        NextMatch = schedule.AllGames.FirstOrDefault(game => !game.WasPlayed);
        FillTable(table);
        foreach (var (index, game) in schedule.AllGames.Index())
        {
            var row = scheduleRowContainer.Add(scheduleRowPrefab(Place.Row(index, schedule.NumGames)));
            row.Setup(index + 1, game, TeamId, focus: game == NextMatch);
        }

        goNextMatch.Shown = NextMatch != null;
        nextMatchTitle.Text = NextMatchTitle;
        nextMatchHomeTeamLogo.Sprite = Database.Teams.GetTeamById(NextMatch?.HomeTeamId ?? 0)?.Badge;
        nextMatchAwayTeamLogo.Sprite = Database.Teams.GetTeamById(NextMatch?.AwayTeamId ?? 0)?.Badge;
        UpdateFinalPosition();
        startNewButton.Tint = NextMatch == null ? Colours.Season : null;
    }

    public override void Clear()
    {
        base.Clear();
        scheduleRowContainer.Clear();
        tableDetailRowContainer.Clear();
        tableRowContainer.Clear();
    }

    public override void Show()
    {
        base.Show();
        ShowView(detailed: false, MainButton);
    }

    public override bool CloseDetailView()
    {
        if (!IsDetailView)
        {
            return base.CloseDetailView();
        }
        ExpandTableCloseClicked();
        return true;
    }

    public void ExpandTableClicked()
    {
        ShowView(detailed: true, collapseButton);
        AudioManager.PlayClick();
    }

    public void ExpandTableCloseClicked()
    {
        ShowView(detailed: false, expandButton);
        AudioManager.PlayClick();
    }

    protected override void FillGameInfo(GameInfo info, int round) => info.SetSeasonGame(round);

    void UpdateFinalPosition() => goComplete.Show(Result, Database.Teams.GetTeamById(TeamId));

    void FillTable(SeasonProgress table)
    {
        SeasonProgressTeam[] clubs = [.. table.Teams.Where(club => Database.Teams.GetTeamById(club.ClubId) != null)];
        foreach (var (index, club) in clubs.Index())
        {
            var place = Place.Row(index, clubs.Length);
            bool isMine = club.ClubId == TeamId;
            tableRowContainer.Add(tableRowPrefab(place)).Setup(index + 1, club, isMine);
            tableDetailRowContainer.Add(tableRowDetailPrefab(place)).Setup(index + 1, club, isMine);
        }
    }

    void ShowView(bool detailed, Button focus)
    {
        Stage.Main.AnimateScreenChange();
        mainTableCanvas.Shown = !detailed;
        tableDetailCanvas.Shown = detailed;
        foreach (var (index, row) in (detailed ? tableDetailRowContainer : tableRowContainer).Children.Index())
        {
            row.SlideIn(-40, 0, index * AnimationTiming.RowSlideInDelaySeconds);
        }
        FocusOn(focus);
    }
}
