namespace Strikora.Progression;

/// <summary>The achievements for unlocking the special modes.</summary>
static class SpecialModeAchievements
{
    /// <summary>Returns the id of the achievement for a special mode, or 0 if there is none.</summary>
    public static int AchievementIdFor(SpecialMode mode) =>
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
