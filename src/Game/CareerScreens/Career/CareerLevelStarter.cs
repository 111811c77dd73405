namespace Strikora.CareerScreens;

/// <summary>
/// Checks whether a career level can start and what it costs, and stores in <see cref="GameInfo"/> what the next scene
/// plays.
/// </summary>
public static class CareerLevelStarter
{
    public static PratciseDefinition? PracticeOf(CareerDefinition level) =>
        Database.Pratcises.GetPratciseById(level.PratciseId);

    /// <summary>Returns the match that a career level plays, or null if the level is a drill.</summary>
    public static PratciseMatchDefinition? MatchOf(CareerDefinition level) =>
        PracticeOf(level) is { MatchId: > 0 } practice
            ? Database.Pratcises.GetPratciseMatchById(practice.MatchId)
            : null;

    /// <summary>
    /// Whether the player has to choose a club first: at the node for this choice, and at a match if the saved choice is
    /// lost.
    /// </summary>
    public static bool RequiresClubChoice(CareerDefinition level, TeamDefinition? club) =>
        level.Type == CareerNodeType.Interactive || (club == null && MatchOf(level) != null);

    /// <summary>
    /// Returns the energy that a level costs. Special levels are free; playing a completed level again costs twice as
    /// much.
    /// </summary>
    public static int EnergyCostOf(CareerDefinition level, bool isCompleted) =>
        level.Type == CareerNodeType.Special ? 0 : Core.LevelEnergyCost * (isCompleted ? 2 : 1);

    public static int OpponentIdOf(PratciseMatchDefinition match, int clubId) =>
        clubId == match.AwayTeam ? match.AwayTeamAlt : match.AwayTeam;

    /// <summary>Whether the data contains everything that the level needs. Call this before charging energy.</summary>
    public static bool CanStart(CareerDefinition level) =>
        MatchOf(level) is { } match
            ? match.AwayTeam > 0 && match.AwayTeamAlt != match.AwayTeam
            : PracticeOf(level) is { MatchId: 0, Data: not "" };

    public static void Prepare(CareerDefinition level, int clubId, KitType kitType, int kitId)
    {
        var info = GameInfo.Instance;
        info.ResetGame();
        info.SetPratciseGame(level.Id);
        if (MatchOf(level) is not { } match)
        {
            return;
        }
        if (kitType == KitType.Alternative && Database.Shop.GetKitById(kitId) == null)
        {
            kitType = KitType.Home;
            kitId = 0;
        }
        info.SetHomeTeamId(clubId, isPc: true, kitType, kitId);
        info.SetAwayTeamId(OpponentIdOf(match, clubId), isPc: false, KitType.Away, 0);
        info.SetGameParams(info.StadiumID, match.WeatherId, info.MatchLength, info.SpecialMode);
    }
}
