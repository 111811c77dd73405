using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

/// <summary>
/// Progress in a mode whose levels lie on a map: which levels are open or won, with how many stars, and whether the
/// player has qualified for the mode's next stage.
/// </summary>
public class GameModeProgress<U> : IGameModeProgress
    where U : BaseCareerProgressItem
{
    IProgressCallbackClient? client;
    protected GameType gameType;

    public void SetClient(IProgressCallbackClient? c) => client = c;

    public virtual bool GetProgressById(int challengeId, [NotNullWhen(true)] out U? node)
    {
        node = null;
        return false;
    }

    /// <summary>The node at which the player qualifies for the next stage, or null in a mode without one.</summary>
    public virtual U? QualifyNode => null;
    public virtual bool IsQualified => false;
    public virtual bool CanQualify => false;
    public virtual bool OpenButCantQualify => false;

    /// <summary>Prepares the mode's next stage after the player has qualified.</summary>
    public virtual void ProceedToNextStage(int myTeamId) { }

    protected virtual IEnumerable<int> NextNodeIds(int current) => [-1];

    public IEnumerable<U> NextNodes(int current)
    {
        foreach (int id in NextNodeIds(current))
        {
            if (GetProgressById(id, out var node))
            {
                yield return node;
            }
        }
    }

    /// <summary>
    /// Opens the nodes that follow a level and returns their ids. Each node opens only when the caller reaches it in
    /// the enumeration.
    /// </summary>
    public virtual IEnumerable<int> ContinueProgress(int current)
    {
        foreach (var node in NextNodes(current))
        {
            if (node.Open)
            {
                continue;
            }
            node.Open = true;
            yield return node.LevelId;
        }
    }

    protected void OpenNextNodes(int current)
    {
        foreach (int _ in ContinueProgress(current)) { }
    }

    /// <summary>
    /// Records the result of a level, and returns whether it was won for the first time. <paramref name="_xpTo"/> is the
    /// reward earned; <paramref name="_xpFrom"/> outputs the previous number of stars.
    /// </summary>
    public bool CompleteProgress(BaseChallengeDefinition dDef, int myTeam, bool win, int _xpTo, ref int _xpFrom)
    {
        if (!GetProgressById(dDef.Id, out var node) || !node.Open)
        {
            return false;
        }
        // Saves the progress together with the achievements that the callbacks below update.
        using var together = SafeFile.BeginTransaction();
        if (node.Completed && win)
        {
            client?.AfterOpenAlreadyComplete(gameType);
        }

        int stars = BaseChallengeDefinition.GetRankByScore(dDef, _xpTo);
        int before = node.NumStars;
        _xpFrom = before;
        bool first = !node.Completed;
        if (first ? !win : before >= stars)
        {
            return false;
        }

        var info = GameInfo.Instance;
        node.Completed = true;
        // The map animates the qualification, so it has to know whether the player had qualified before.
        info.WasQualified = CanQualify && !OpenButCantQualify;
        node.SetStars(stars);
        info.OldStars = before;
        info.NewStars = stars;
        if (first)
        {
            OpenNextNodes(dDef.Id);
            info.CareerAnim = true;
            client?.AfterCompleteProgress(dDef, gameType);
        }
        else
        {
            info.NodeUpdate = true;
        }

        if (!IsQualified && CanQualify && QualifyNode is { } gate)
        {
            gate.Completed = true;
            if (myTeam > 0)
            {
                ProceedToNextStage(myTeam);
            }
            client?.AfterContinueProgress(gameType);
        }
        SaveProgress();
        return first;
    }
}
