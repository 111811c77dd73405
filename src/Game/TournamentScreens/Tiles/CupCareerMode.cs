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

    /// <summary>A cup that is won calls the player back until he has all its achievements.</summary>
    protected override bool HasNews =>
        Cup is { } cup
        && (
            TeamId == 0
            || cup.TrophyIsOpenNotClaimed
            || (cup.TrophyIsClaimed && !Menu.Tally.AchievementsInCategoryComplete(Category))
        );

    public override void Setup()
    {
        base.Setup();
        NewLabelActive(TeamId == 0);
    }
}
