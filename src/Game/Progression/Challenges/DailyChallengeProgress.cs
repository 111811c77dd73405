using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

/// <summary>
/// Five levels a day and a ladder. The computer's players are always one round ahead, so the player knows what to beat.
/// </summary>
public sealed class DailyChallengeProgress : GameModeProgress<DailyChallengeCycleItem>
{
    public const int MaxRound = 5;
    bool loaded;

    public DailyChallengeProgressSave? Save { get; private set; }
    public bool HasName => Save is { PlayerName: not "" };

    public DailyChallengeProgressSave Create() => Save = new();

    public override bool LoadProgress(bool force)
    {
        if (loaded && !force) return true;
        loaded = SaveFile.Read(Core.DailyChallengeProgressSaveFile, out DailyChallengeProgressSave? found);
        if (!loaded) return false;
        Save = found!;
        if (!HasName || Save.LoadTimeout()) return true;
        Save.ResetTimeout();
        SaveTimeout();
        return true;
    }

    public override void SaveProgress() => SaveProgress(false);

    /// <summary>The end of the cycle is stored only after the cycle itself is.</summary>
    public void SaveProgress(bool saveTimeout)
    {
        if (Core.Save(Core.DailyChallengeProgressSaveFile, Save) && saveTimeout && HasName) SaveTimeout();
    }

    public void SaveTimeout() => Save?.SaveTimeout();

    public override bool GetProgressById(int challengeId, [NotNullWhen(true)] out DailyChallengeCycleItem? node) =>
        (node = Save?.Cycle?.GetItem(challengeId)) != null;

    /// <summary>The computer's players who haven't yet play a round.</summary>
    public void PlayRound(int roundNum)
    {
        if (Save?.Ladder is not { } ladder || Level(Save.Cycle?.GetItemByIndex(roundNum - 1)) is not { } level) return;
        foreach (var player in ladder.Items)
            if (!player.IsPc && player.RoundNum < roundNum) player.PlayRandom(level, incRound: true, atLeastOneStar: true);
    }

    public void PlayCycle()
    {
        for (int round = 1; round <= MaxRound; round++) PlayRound(round);
    }

    /// <summary>Opens the next round after a won one and lets the computer's players go ahead. False when none is left to open.</summary>
    public bool ContinueDailyProgress(int lastLevelId)
    {
        if (Save?.Cycle is not { } cycle) return false;
        DailyChallengeCycleItem? before = null, next = null;
        foreach (var item in cycle.Items)
        {
            if (!item.Open && before is not { IsDone: false })
            {
                next = item;
                break;
            }
            before = item;
        }
        if (next != null) next.Open = true;

        int played = lastLevelId > 0 ? cycle.GetIndexByItem(lastLevelId) + 1 : 0;
        if (Save.Ladder != null && played is > 0 and < MaxRound)
        {
            PlayRound(played + 1);
            Save.Ladder.Sort();
        }
        return next != null;
    }

    public bool CycleIsComplete => Save?.Cycle is { IsComplete: true };

    /// <summary>Every round was won with full stars.</summary>
    public bool IsFullPointCycle => Save?.Cycle is { NumItems: > 0 } cycle && cycle.Items.All(item =>
        Level(item) is { } level && BaseChallengeDefinition.GetRankByScore(level, Save.DoubleRewards ? item.MaxScore / 2 : item.MaxScore) > 2);

    /// <summary>The special match opens for who leads the ladder after all rounds. True when it just did.</summary>
    public bool UpdateSpecialNode()
    {
        if (Save is not { Cycle.SpecialMode: { Open: false } special } || !CycleIsComplete || Save.Ladder?.GetItem(0) is not { IsPc: true }) return false;
        return special.Open = true;
    }

    static DailyChallengeDefinition? Level(DailyChallengeCycleItem? item) => item == null ? null : Database.DailyChallenges?.GetLevelDataById(item.LevelId);
}
