namespace Strikora.Progression;

/// <summary>
/// A cup of nations: group matches that the player must all win, then a bracket drawn from the tables.
/// </summary>
public abstract class NationsCupProgress : CupProgress
{
    public bool GroupStageIsDone => AllDone(CupNodeType.GroupMatch);

    public override void ProceedToNextStage(int myTeamId) => PromoteToTournament(seen: false);

    /// <summary>Lays out the matches for a team; 0 while none is chosen.</summary>
    public abstract void CreateGroupStage(int myTeamId, bool isReset);

    /// <summary>
    /// Ends the group stage and draws the bracket. False, and nothing changed, while a group match is still to be won.
    /// </summary>
    public abstract bool ProceedToPlayoff(int myTeamId);

    protected override void AfterStage(CupMatchProgressNode match, int myTeamId)
    {
        if (match.CupStage == CupMatchStage.Group && !IsInPlayoff && GroupStageIsDone)
        {
            ProceedToPlayoff(myTeamId);
        }
    }

    /// <summary>
    /// Plays what the player didn't and sorts the table. False while one of the player's group matches is still to be
    /// won.
    /// </summary>
    public bool GroupStage(int myTeamId, ref SeasonProgressTeam[] table)
    {
        if (table.Any(t => t.ClubId < 1))
        {
            return false;
        }
        bool isMine = table.Any(t => t.ClubId == myTeamId);
        var myMatches = isMine ? Save?.Matches.Where(m => m.CupStage == CupMatchStage.Group).ToArray() ?? [] : [];
        if (myMatches.Any(m => !m.Completed))
        {
            return false;
        }

        PlayGroup(table, meetings: 1, myTeamId, own: null);
        foreach (var match in myMatches)
        {
            var game = new SeasonScheduleGame(0, myTeamId, match.EnemyTeamId);
            game.SetScore(match.MyScore, match.TheirScore);
            foreach (var row in table)
            {
                row.ApplyGame(game);
            }
        }
        Array.Sort(table, new SeasonProgressComparer());
        return true;
    }
}
