using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The map of a cup of nations: group matches first, then play-offs up to the final.</summary>
public abstract class NationsCupUI : CupUI
{
    /// <summary>Title of a match: "Round 2" for a group match, the name of the round for a play-off.</summary>
    protected static string MatchTitle(int num, int numGroupMatches, int finalNum) =>
        num < numGroupMatches
            ? $"{Loc.Get("label_round")} {num + 1}"
            : StageNames.Of(StageNames.FinalStage - (finalNum - num));

    protected override void DescribeMatch(CupMatchNode node, CupMatchProgressNode match, CupDefinition level)
    {
        levelInfo.ShowMatch(node.Title(), canPlay: match.Open);
        levelInfo.match.ShowVersus(match.Open ? MyTeam : null, match.Open ? match.Opponent() : null);
    }

    protected override void SetUpMatches(int teamId, bool isReset) =>
        ((NationsCupProgress)Progress).CreateGroupStage(teamId, isReset);
}
