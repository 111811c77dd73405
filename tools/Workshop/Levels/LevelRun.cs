namespace Strikora.Workshop;

/// <summary>
/// A bot's run through the open level, from the description to the result, with measurements such as its duration.
/// </summary>
sealed class LevelRun
{
    /// <summary>Maximum number of seconds from a kick until the level judges it. Exceeding it is an error.</summary>
    const float MaxLooseBallSeconds = 12;
    const float MaxAttemptSeconds = 240;

    /// <summary>
    /// Shorter limit in seconds for a bot that does nothing, since many levels would wait for such a player for ever.
    /// </summary>
    const float MaxIdleAttemptSeconds = 30;

    readonly GameDriver game;
    readonly PratciseGame levelGame;
    readonly Skill skill;
    readonly Bot? bot;
    float ballLooseSeconds;

    /// <param name="bot">Replaces the level's own bot, for example by one that makes a certain mistake.</param>
    public LevelRun(GameDriver game, Skill skill, Bot? bot = null)
    {
        this.game = game;
        this.skill = skill;
        levelGame = game.Level;
        game.CurrentDevice = skill.UsedDevice;
        if (skill != Skill.Idle)
        {
            this.bot =
                bot
                ?? Bot.CreateFor(levelGame.Data!)
                ?? throw new DriverException($"{levelGame.Data!.GetType().Name} has no bot.");
            this.bot.TakeControls(game.Controls, skill);
        }
    }

    public bool IsWon { get; private set; }

    public int Stars => levelGame.Judge.Stars;

    /// <summary>The number that the run was ranked by: seconds, points, goals or attempts.</summary>
    public int Value => levelGame.Judge.RankedResult;

    /// <summary>Whether each attempt was a success.</summary>
    public List<bool> Attempts { get; } = [];

    /// <summary>Seconds of play, including the time for which banners show.</summary>
    public float PlayedSeconds { get; private set; }

    public float CurrentAttemptSeconds { get; private set; }

    /// <summary>Longest time in seconds from a kick until the level judged it.</summary>
    public float LongestVerdictDelaySeconds { get; private set; }

    /// <summary>What went wrong with the level, or null if nothing did.</summary>
    public string? Error { get; private set; }

    /// <summary>Seconds for which the bot looks at each banner.</summary>
    public float BannerViewSeconds { get; init; } = .6f;

    /// <summary>Plays until the level is won or lost, or until an attempt doesn't end.</summary>
    public LevelRun Play()
    {
        while (levelGame.Phase < LevelPhase.Over && PlayAttempt()) { }
        return this;
    }

    /// <summary>
    /// Taps to start, and plays one attempt. Returns false if the attempt didn't end, and throws if it didn't begin.
    /// </summary>
    public bool PlayAttempt()
    {
        levelGame.ReportJudged += OnJudged;
        game.WaitUntilInputAccepted();
        for (int taps = 0; levelGame.WaitForTap && taps < 3; taps++)
        {
            game.Controls.PressAndRelease(skill.UsedDevice == InputDevice.Gamepad ? Key.PadSouth : Key.Enter);
            game.RunFrames();
            if (levelGame.Phase == LevelPhase.Description)
            {
                game.RunFrames();
            }
        }
        if (levelGame.Phase is LevelPhase.Description or LevelPhase.BetweenAttempts)
        {
            string reason = Error ?? "taps have no effect";
            throw new DriverException($"The level doesn't begin: {reason}. {VisibleScreen.Description}");
        }
        bot?.EndAttempt();
        ballLooseSeconds = 0;
        while (levelGame.Phase == LevelPhase.Playing && Error == null && CurrentAttemptSeconds < AttemptLimitSeconds)
        {
            PlayFrame();
        }
        levelGame.ReportJudged -= OnJudged;
        bot?.EndAttempt();
        if (levelGame.Phase == LevelPhase.Playing)
        {
            Error ??=
                bot == null
                    ? null
                    : $"an attempt had no verdict after {AttemptLimitSeconds} s, at {levelGame.ControlledPlayer?.Position:0}";
            return false;
        }
        CurrentAttemptSeconds = 0;
        PlayedSeconds += BannerViewSeconds;
        game.RunSeconds(BannerViewSeconds);
        return true;
    }

    float AttemptLimitSeconds =>
        bot == null && levelGame.ChallengeDef()?.Type != LevelChallengeType.Time
            ? MaxIdleAttemptSeconds
            : MaxAttemptSeconds;

    void PlayFrame()
    {
        if (!levelGame.HintBubble.IsHidden)
        {
            game.WaitUntil(() => !levelGame.HintBubble.Animating);
            game.RunSeconds(BannerViewSeconds);
            game.PressKey(skill.UsedDevice == InputDevice.Gamepad ? Key.PadShoulderLeft : Key.H);
            game.WaitUntil(() => levelGame.HintBubble.IsHidden);
        }
        bot?.Update();
        CurrentAttemptSeconds += GameDriver.FrameSeconds;
        PlayedSeconds += GameDriver.FrameSeconds;
        ballLooseSeconds = levelGame.Ball.IsMoving ? ballLooseSeconds + GameDriver.FrameSeconds : 0;
        game.RunFrames();
        if (ballLooseSeconds > MaxLooseBallSeconds)
        {
            Error = $"a kick had no verdict after {MaxLooseBallSeconds} s";
        }
    }

    void OnJudged(bool success, Verdict verdict)
    {
        LongestVerdictDelaySeconds = MathF.Max(LongestVerdictDelaySeconds, ballLooseSeconds);
        IsWon = verdict == Verdict.Won;
        if (verdict == Verdict.ContinueAttempt)
        {
            return;
        }
        Attempts.Add(success);
        if (CurrentAttemptSeconds < 3 * GameDriver.FrameSeconds)
        {
            Error = "an attempt ended in its first frames";
        }
    }
}
