using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

/// <summary>
/// Progress over a map of levels: which are open, which are won and with how many stars, and the gate behind which the
/// mode's next stage begins.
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

    /// <summary>The gate, or none in a mode without one.</summary>
    public virtual U? QualifyNode => null;
    public virtual bool IsQualified => false;
    public virtual bool CanQualify => false;
    public virtual bool OpenButCantQualify => false;

    /// <summary>Builds what waits behind the gate.</summary>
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
    /// Opens what follows a level and lists it. Nothing happens beyond the point to which the list is walked.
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

    /// <summary>Opens all that follows a level.</summary>
    protected void OpenNextNodes(int current)
    {
        foreach (int _ in ContinueProgress(current)) { }
    }

    /// <summary>
    /// Turns the result of a level into progress. <paramref name="_xpTo"/> is the reward earned,
    /// <paramref name="_xpFrom"/> receives the stars from before. True when the level was won for the first time.
    /// </summary>
    public bool CompleteProgress(BaseChallengeDefinition dDef, int myTeam, bool win, int _xpTo, ref int _xpFrom)
    {
        if (!GetProgressById(dDef.Id, out var node) || !node.Open)
        {
            return false;
        }
        // Saved as one with the achievements that the client counts.
        using var together = SafeFile.Together();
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
        // The map animates the crossing of the qualification line, so it wants to know where the player stood before.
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
