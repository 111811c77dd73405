using Engine.Sound;

namespace Strikora.Foundation;

/// <summary>All sound clips of the game.</summary>
public static class Sounds
{
    /// <summary>
    /// Volume factor for music and crowd (6 dB). Without this, they would be too quiet next to the kicks.
    /// </summary>
    const float BackgroundGain = 2;

    public static readonly GameSound[] Effects =
    [
        new(SoundType.Kick, All("kick", 4)),
        new(SoundType.GoalCheer, All("goal_cheer", 3)),
        new(SoundType.ButtonClick, All("button_click", 2)),
        new(SoundType.PlayClick, One("play_click")),
        new(SoundType.TrophyRoom, One("trophy_room")),
        new(SoundType.RewardStart, One("reward_start")),
        new(SoundType.RewardStart2, One("reward_start_2")),
        new(SoundType.RewardStart3, One("reward_start_3")),
        new(SoundType.RewardTap, One("reward_tap")),
        new(SoundType.RewardEnd, One("reward_end")),
        new(SoundType.WhistleShort, One("whistle_short")),
        new(SoundType.WhistleShortLong, One("whistle_short_long")),
        new(SoundType.TrophyComplete, One("trophy_complete")),
        new(SoundType.LevelUpShield, One("level_up_shield")),
        new(SoundType.LevelUpArrows, One("level_up_arrows")),
        new(SoundType.CareerXpProgress, One("career_xp_progress")),
        new(SoundType.CareerOpenNode, One("career_open_node")),
        new(SoundType.PratciseCheckpoint, All("practice_checkpoint", 3)),
        new(SoundType.PratciseCheckpointFail, All("practice_checkpoint_fail", 3)),
        new(SoundType.PratciseSuccess, All("practice_success", 3)),
        new(SoundType.CupFinished, One("cup_finished"), One("cup_ended")), // won, not won
        new(SoundType.AchievementClaim, One("achievement_claim")),
    ];

    // These clips loop without an audible gap.
    public static readonly SoundClip MenuMusic = Background("menu_music");
    public static readonly SoundClip Crowd = Background("crowd_loop");
    public static readonly SoundClip Cheering = Background("cheering_loop");

    static SoundClip Background(string name) => new(name) { Gain = BackgroundGain };

    static SoundClip One(string name) => new(name);

    static SoundClip[] All(string name, int count) => [.. Enumerable.Range(1, count).Select(i => One($"{name}_{i}"))];
}
