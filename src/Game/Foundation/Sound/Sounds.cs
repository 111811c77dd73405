using Engine.Sound;

namespace Strikora.Foundation;

public static class Sounds
{
    /// <summary>Volume factor for music and crowd (6 dB). Without this, they would be too quiet next to the kicks.</summary>
    const float BackgroundGain = 2;

    public static readonly GameSound[] Effects =
    [
        new(SoundType.Kick, NumberedClips("kick", 4)),
        new(SoundType.GoalCheer, NumberedClips("goal_cheer", 3)),
        new(SoundType.ButtonClick, NumberedClips("button_click", 2)),
        new(SoundType.PlayClick, SingleClip("play_click")),
        new(SoundType.TrophyRoom, SingleClip("trophy_room")),
        new(SoundType.RewardStart, SingleClip("reward_start")),
        new(SoundType.RewardStart2, SingleClip("reward_start_2")),
        new(SoundType.RewardStart3, SingleClip("reward_start_3")),
        new(SoundType.RewardTap, SingleClip("reward_tap")),
        new(SoundType.RewardEnd, SingleClip("reward_end")),
        new(SoundType.WhistleShort, SingleClip("whistle_short")),
        new(SoundType.WhistleShortLong, SingleClip("whistle_short_long")),
        new(SoundType.TrophyComplete, SingleClip("trophy_complete")),
        new(SoundType.LevelUpShield, SingleClip("level_up_shield")),
        new(SoundType.LevelUpArrows, SingleClip("level_up_arrows")),
        new(SoundType.CareerXpProgress, SingleClip("career_xp_progress")),
        new(SoundType.CareerOpenNode, SingleClip("career_open_node")),
        new(SoundType.PratciseCheckpoint, NumberedClips("practice_checkpoint", 3)),
        new(SoundType.PratciseCheckpointFail, NumberedClips("practice_checkpoint_fail", 3)),
        new(SoundType.PratciseSuccess, NumberedClips("practice_success", 3)),
        new(SoundType.CupFinished, SingleClip("cup_finished"), SingleClip("cup_ended")), // the clips for a won and for a lost cup
        new(SoundType.AchievementClaim, SingleClip("achievement_claim")),
    ];

    // These clips loop without an audible gap.
    public static readonly SoundClip MenuMusic = BackgroundClip("menu_music");
    public static readonly SoundClip Crowd = BackgroundClip("crowd_loop");
    public static readonly SoundClip Cheering = BackgroundClip("cheering_loop");

    static SoundClip BackgroundClip(string name) => new(name) { Gain = BackgroundGain };

    static SoundClip SingleClip(string name) => new(name);

    static SoundClip[] NumberedClips(string name, int count) =>
        [.. Enumerable.Range(1, count).Select(i => SingleClip($"{name}_{i}"))];
}
