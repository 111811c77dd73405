namespace Strikora.Progression;

/// <summary>
/// The player's progress in a cup of national teams. The player has to win all group matches; then the knock-out
/// bracket is drawn from the group tables.
/// </summary>
public abstract class NationsCupProgress : CupProgress
{
    public bool GroupStageIsDone => AreAllDone(CupNodeType.GroupMatch);

    public override void ProceedToNextStage(int myTeamId) => PromoteToTournament(seen: false);

    /// <summary>Creates the player's matches for a team; 0 means that no team is chosen yet.</summary>
    public abstract void CreateGroupStage(int myTeamId, bool isReset);

    /// <summary>
    /// Ends the group stage and draws the bracket. Returns false and changes nothing if the player has a group match
    /// left to win.
    /// </summary>
    public abstract bool ProceedToPlayoff(int myTeamId);

    protected override void OnMatchCompleted(CupMatchProgressNode match, int myTeamId)
    {
        if (match.CupStage == CupMatchStage.Group && !IsInPlayoff && GroupStageIsDone)
        {
            ProceedToPlayoff(myTeamId);
        }
    }

    /// <summary>
    /// Simulates the matches of the other teams and sorts the table. Returns false if the player has a group match left
    /// to win.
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

        SimulateGroup(table, meetings: 1, myTeamId, own: null);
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
