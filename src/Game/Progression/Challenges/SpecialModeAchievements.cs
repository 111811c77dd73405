namespace Strikora.Progression;

/// <summary>The achievements for unlocking the special modes.</summary>
static class SpecialModeAchievements
{
    /// <summary>0 for a mode without one.</summary>
    public static int Of(SpecialMode mode) =>
        mode switch
        {
            SpecialMode.FastPlayers => Core.AchievementDailyChallengeUltraRushId,
            SpecialMode.NoGoalies => Core.AchievementDailyChallengeZeroDefenceId,
            SpecialMode.BouncyBall => Core.AchievementDailyChallengeBouncyBallId,
            SpecialMode.RandomPower => Core.AchievementDailyChallengeCrazyPowerId,
            SpecialMode.MaxPower => Core.AchievementDailyChallengeThunderKicksId,
            _ => 0,
        };
}
