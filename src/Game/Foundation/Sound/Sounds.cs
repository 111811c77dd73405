using Engine.Sound;

namespace Strikora.Foundation;

public static class Sounds
{
    /// <summary>Volume factor for music and crowd (6 dB). Without this, they would be too quiet next to the kicks.</summary>
    const float BackgroundGain = 2;

    public static readonly GameSound[] Effects =
    [
        new(SoundType.Kick, CreateNumberedClips("kick", 4)),
        new(SoundType.GoalCheer, CreateNumberedClips("goal_cheer", 3)),
        new(SoundType.ButtonClick, CreateNumberedClips("button_click", 2)),
        new(SoundType.PlayClick, CreateClip("play_click")),
        new(SoundType.TrophyRoom, CreateClip("trophy_room")),
        new(SoundType.RewardStart, CreateClip("reward_start")),
        new(SoundType.RewardStart2, CreateClip("reward_start_2")),
        new(SoundType.RewardStart3, CreateClip("reward_start_3")),
        new(SoundType.RewardTap, CreateClip("reward_tap")),
        new(SoundType.RewardEnd, CreateClip("reward_end")),
        new(SoundType.WhistleShort, CreateClip("whistle_short")),
        new(SoundType.WhistleShortLong, CreateClip("whistle_short_long")),
        new(SoundType.TrophyComplete, CreateClip("trophy_complete")),
        new(SoundType.LevelUpShield, CreateClip("level_up_shield")),
        new(SoundType.LevelUpArrows, CreateClip("level_up_arrows")),
        new(SoundType.CareerXpProgress, CreateClip("career_xp_progress")),
        new(SoundType.CareerOpenNode, CreateClip("career_open_node")),
        new(SoundType.PratciseCheckpoint, CreateNumberedClips("practice_checkpoint", 3)),
        new(SoundType.PratciseCheckpointFail, CreateNumberedClips("practice_checkpoint_fail", 3)),
        new(SoundType.PratciseSuccess, CreateNumberedClips("practice_success", 3)),
        new(SoundType.CupFinished, CreateClip("cup_finished"), CreateClip("cup_ended")), // the clips for a won and for a lost cup
        new(SoundType.AchievementClaim, CreateClip("achievement_claim")),
    ];

    // These clips loop without an audible gap.
    public static readonly SoundClip MenuMusic = CreateBackgroundClip("menu_music");
    public static readonly SoundClip Crowd = CreateBackgroundClip("crowd_loop");
    public static readonly SoundClip Cheering = CreateBackgroundClip("cheering_loop");

    static SoundClip CreateBackgroundClip(string name) => new(name) { Gain = BackgroundGain };

    static SoundClip CreateClip(string name) => new(name);

    static SoundClip[] CreateNumberedClips(string name, int count) =>
        [.. Enumerable.Range(1, count).Select(i => CreateClip($"{name}_{i}"))];
}
