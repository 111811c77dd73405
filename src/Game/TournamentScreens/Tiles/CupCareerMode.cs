namespace Strikora.TournamentScreens;

/// <summary>The tile of the Copa, the Euro or the league of champions.</summary>
public sealed class CupCareerMode : CompetitionCareerMode
{
    public required AchievementCategoryType Category { get; init; }

    CupProgress? Cup => Menu.Progress.GetGameModeProgress<CupProgress>(type);

    protected override string BottomText =>
        Cup switch
        {
            { PlayoffStageIsDone: true } => Loc.Get("label_completed"),
            { IsQualified: true } => Loc.Get("copa_stage_tournament"),
            _ => Loc.Get("copa_stage_qualify"),
        };

    /// <summary>
    /// Whether the tile shows the mark for news. A won cup keeps the mark until the player has all its achievements.
    /// </summary>
    protected override bool ShowsNewsMark =>
        Cup is { } cup
        && (
            TeamId == 0
            || cup.TrophyIsOpenNotClaimed
            || (cup.TrophyIsClaimed && !Menu.AchievementTracker.AchievementsInCategoryComplete(Category))
        );

    public override void Setup()
    {
        base.Setup();
        NewLabelActive(TeamId == 0);
    }
}
