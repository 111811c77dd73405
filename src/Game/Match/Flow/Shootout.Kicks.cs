namespace Strikora.Match;

// How a kick ends: with a goal, a save or a miss.
partial class Shootout
{
    PenaltyAttempts? AttemptsOfTakersTeam =>
        Taker?.ParentTeam == match.teamA ? match.uiGameScore.HomePenalties : match.uiGameScore.AwayPenalties;

    public void Goal()
    {
        if (Taker is not { } taker || IsKickDecided || !match.Phase.MarkPenaltyScored())
        {
            return;
        }
        match.Goals.SetPenaltyScorer(taker);
        taker.Controller.Celebrate(isCelebrating: true, run: false, 0);
        match.Audio.PlayRandomSoundOfType(SoundType.PratciseCheckpoint, oneShot: true);
        match.Audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
        match.Controls.Hide();
        match.Goals.ShowGoalInfo();
        if (taker.ParentTeam == match.teamA)
        {
            match.uiGameScore.IncHomeScore(updateValue: true);
            match.uiGameScore.HomePenalties.AddAttempt(true);
        }
        else
        {
            match.uiGameScore.IncAwayScore(updateValue: true);
            match.uiGameScore.AwayPenalties.AddAttempt(true);
        }
        if (taker.ParentTeam.IsPlayerControlled)
        {
            CountForAchievements(Core.AchievementGeneralPenaltyGoalsId);
            match.UserProgress.Quests.UpdateQuestProgress(Core.QuestPenaltyGoals);
        }
        if (IsDecided)
        {
            match.FullTime.SaveResult();
            Celebration.ThrowConfetti();
            match.Run(EndDecidingKick());
        }
    }

    public void Save()
    {
        if (IsKickDecided || !match.Phase.MarkPenaltySaved())
        {
            return;
        }
        if (match.State == GameState.PenaltyDefending)
        {
            CountForAchievements(Core.AchievementGeneralPenaltyCatchesId);
            match.UserProgress.Quests.UpdateQuestProgress(Core.QuestPenaltyDefend);
        }
        ShowFailedKick("penalty_saved");
    }

    /// <summary>Counts a kick for an achievement, except in the shoot-outs of the career.</summary>
    void CountForAchievements(int id)
    {
        if (Info.GameType != GameType.Pratcise)
        {
            match.UserProgress.UpdateAchiev(id);
        }
    }

    /// <summary>
    /// Shows a failed kick on the board, on the banner, and in the reactions of the kicker and the crowd. If the kick has
    /// decided the shoot-out, saves the result.
    /// </summary>
    void ShowFailedKick(string text)
    {
        AttemptsOfTakersTeam?.AddAttempt(false);
        if (IsDecided)
        {
            match.FullTime.SaveResult();
        }
        match.Controls.Hide();
        if (Taker is not { } kicker)
        {
            return;
        }
        kicker.Controller.Cry(isCrying: true, rootMotion: true, 0);
        match.Audio.PlayRandomSoundOfType(SoundType.PratciseCheckpointFail, oneShot: true);
        match.Audio.PlayRandomSoundOfType(SoundType.GoalCheer, oneShot: true);
        World.Find<CrowdMood>()?.StartCelebration(isForHomeTeam: kicker.ParentTeam != match.teamA);
        if (match.Goals.FindPlayer(kicker.ID) is { } definition)
        {
            match.goalScorerUi.SetPlayer(Goals.GetBannerFlag(kicker.ParentTeam), definition, Loc.Get(text));
            match.goalScorerUi.Show(asksForTap: false);
        }
    }

    /// <summary>
    /// Called when the ball rests or has left the pitch. In a shoot-out, the kick has then missed or was saved.
    /// </summary>
    public void BallStopped()
    {
        if (!match.IsPenaltyShootout || IsKickDecided)
        {
            return;
        }
        if (match.Ball.PreviousOwner is { Type: FieldObjectType.Goalkeeper })
        {
            Save();
            return;
        }
        ShowFailedKick("penalty_missed");
        match.Run(EndFailedKick());
    }

    /// <summary>Whether the result of the kick is certain, so that the ball no longer matters.</summary>
    bool IsKickDecided =>
        match.IsWipeRunning
        || match.Phase.Is(
            PhaseFlags.Goal
                | PhaseFlags.WaitingForKeeper
                | PhaseFlags.PenaltyFailed
                | PhaseFlags.Celebration
                | PhaseFlags.AfterFinalWhistle
        );

    /// <summary>Lets the goalkeeper stand up and celebrate, and then goes on to the next kick.</summary>
    IEnumerator<Wait> EndFailedKick()
    {
        match.Phase.MarkPenaltyFailed();
        var keeper = match.OtherTeam(Taker!.ParentTeam).Brankar;
        yield return Wait.While(() => keeper is { Controller.IsAnimating: true });
        keeper?.Controller.Celebrate(isCelebrating: true, run: false, 0);
        if (IsDecided)
        {
            Celebration.ThrowConfetti();
        }
        yield return Wait.Seconds(IsDecided ? SecondsUntilWinnersShown : SecondsAfterMiss);
        ShootoutNext();
    }

    IEnumerator<Wait> EndDecidingKick()
    {
        yield return Wait.Seconds(SecondsUntilWinnersShown);
        ShootoutNext();
    }

    /// <summary>Ends a kick that takes too long, or whose ball rolls back from the goal.</summary>
    IEnumerator<Wait> EndLongKick()
    {
        // Seconds of rolling back from the goal after which the kick has failed.
        const float MinSecondsRollingBack = .7f;
        int stoppageCount = match.StoppageCount;
        float secondsRollingBack = 0;
        for (float time = 0; time < MaxKickSeconds && secondsRollingBack < MinSecondsRollingBack; time += Time.Delta)
        {
            yield return Wait.NextFrame;
            float speed = match.Ball.Velocity.X;
            float speedToGoal = GoalSide == FieldSide.Right ? speed : -speed;
            secondsRollingBack = !match.Ball.HasOwner && speedToGoal < -1 ? secondsRollingBack + Time.Delta : 0;
        }
        if (match.StoppageCount == stoppageCount)
        {
            BallStopped();
        }
    }
}
