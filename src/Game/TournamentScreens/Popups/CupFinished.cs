using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The popup at the end of a competition. It also tells when a cup starts afresh because its data has changed.</summary>
public sealed class CupFinished : Celebration
{
    const float TitleAt = .25f;
    const float ResultAt = .55f;
    const float OpenTime = 1;

    public required Element panel;
    public required Image fansImg;
    public required Shape titlePlate;
    public required Label title;

    /// <summary>Holds the four labels below.</summary>
    public required Element result;
    public required Label congratulations;
    public required Label mainText;
    public required Label finalPos;
    public required Label position;

    /// <summary>Rays and sparks, for a win.</summary>
    public required Element splendour;

    int popupType;
    bool isEventUpdate;
    string photograph = Photographs.Fans;

    /// <param name="type">One of the result codes of <see cref="Core"/>.</param>
    public void OpenWindow(int type, bool eventUpdate)
    {
        popupType = type;
        isEventUpdate = eventUpdate;
        if ((eventUpdate ? UpdateNotice() : Conclude()) is not { } texts)
        {
            OnClosed();
            return;
        }
        Fill(texts);
        Begin("open");
        Play(SoundType.CupFinished);
        if (texts.IsWon)
        {
            confetti.Throw();
        }
    }

    protected override void BuildShow() => AddClip("open", OpenTime, Pose).Call(1, OfferContinue);

    protected override void OnUpdate()
    {
        if (!IsHidden && fansImg.Sprite == null && Photographs.Ready(photograph) is { } picture)
        {
            fansImg.Sprite = picture;
        }
    }

    protected override void OnContinue() => AudioManager.Instance?.Stop();

    protected override void OnClosed()
    {
        if (isEventUpdate)
        {
            Menu.CupFinishedEventUpdateEnd(popupType);
        }
        else
        {
            Menu.CupFinishedEnd(popupType);
        }
    }

    void Fill(CompetitionResult texts)
    {
        var colour = ModeColours.Of(MainMenu.ModeOfResult(popupType));
        titlePlate.Fill = colour;
        continueButton.Tint = colour;
        position.Colour = colour;
        title.Text = texts.Title;
        congratulations.Text = texts.IsWon ? texts.MainText : "";
        mainText.Text = texts.IsWon ? "" : texts.MainText;
        finalPos.Text = texts.FinalPos;
        finalPos.Upright = texts.Position == "" ? .5f : 0;
        position.Text = texts.Position;
        splendour.Shown = texts.IsWon;
        photograph = texts.IsWon ? Photographs.Winners : Photographs.Fans;
        fansImg.Sprite = null;
    }

    void Pose(float seconds)
    {
        float arrived = Pace.EaseOut(seconds / TitleAt);
        panel.Alpha = arrived;
        panel.Zoom = new(Maths.Lerp(.85f, 1, arrived));
        Stamp.Pose(titlePlate, seconds - TitleAt);
        Stamp.Pose(result, seconds - ResultAt);
    }

    CompetitionResult? UpdateNotice() =>
        MainMenu.ModeOfResult(popupType) switch
        {
            GameModeType.Copa => CompetitionResult.CopaUpdated(),
            GameModeType.LOC => CompetitionResult.LoCUpdated(),
            _ => null,
        };

    /// <summary>Counts what the end has earned. None when there is nothing to tell.</summary>
    CompetitionResult? Conclude() =>
        popupType switch
        {
            Core.TypeSeason => ConcludeSeason(),
            Core.TypeTournament => ConcludeTournament(),
            Core.TypePratcise => CompetitionResult.Won("career_complete", "career_won"),
            Core.TypeCopaQualify or Core.TypeLoCQualify or Core.TypeEuroQualify => CompetitionResult.Won(
                "copa_qualify_complete",
                "copa_qualify_won"
            ),
            Core.TypeCopaPlayoff => ConcludeCup("copa", Core.AchievementCopaDifferentTeamId),
            Core.TypeLoCPlayoff => ConcludeCup("loc", Core.AchievementChampionsDifferentTeamId),
            Core.TypeEuroPlayoff => ConcludeCup("euro", Core.AchievementEuroDifferentTeamId),
            _ => null,
        };

    static CompetitionResult? ConcludeSeason()
    {
        if (Menu.GetSeasonProgress()?.GetPosition(Menu.SelectedSeasonTeamID) is not (> 0 and int place))
        {
            return null;
        }
        Menu.AchievementUpdate(Core.AchievementSeasonCompleteId, save: true);
        if (place <= 5)
        {
            Menu.AchievementUpdate(Core.AchievementSeasonFinishTop5Id, save: true);
        }
        if (place <= 3)
        {
            Menu.AchievementUpdate(Core.AchievementSeasonFinishTop3Id, save: true);
        }
        return CompetitionResult.OfSeason(place);
    }

    CompetitionResult? ConcludeTournament()
    {
        if (Menu.GetTournamentProgress() is not { } tournament)
        {
            return null;
        }
        Menu.AchievementUpdate(Core.AchievementTournamentCompleteId, save: true);
        if (Preferences.GetInt("tournamentMatchLost") == 0)
        {
            Menu.AchievementUpdate(Core.AchievementTournamentNoLossId, save: true);
        }
        CountDifferentTeam("tournamentPreviousTeam", Core.AchievementTournamentDifferentTeamId);
        return CompetitionResult.OfTournament(tournament, Menu.SelectedTournamentTeamID);
    }

    CompetitionResult ConcludeCup(string cup, int differentTeamAchievement)
    {
        CountDifferentTeam($"{cup}PreviousTeam", differentTeamAchievement);
        return CompetitionResult.Won("tournament_complete", $"{cup}_playoff_won");
    }

    void CountDifferentTeam(string previousTeamKey, int achievementId)
    {
        int team = Menu.TeamOf(MainMenu.ModeOfResult(popupType));
        if (Preferences.GetInt(previousTeamKey) != team)
        {
            Menu.AchievementUpdate(achievementId, save: true);
        }
        Preferences.SetInt(previousTeamKey, team);
    }
}
