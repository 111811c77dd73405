namespace Strikora.Workshop;

/// <summary>
/// A bot's run through the open level, from its description to its result, with what was measured on the way.
/// </summary>
sealed class LevelRun
{
    /// <summary>Seconds after which a loose ball counts as forgotten by the level, which is an error.</summary>
    const float MaxLooseSeconds = 12;
    const float MaxAttemptSeconds = 240;

    /// <summary>
    /// Shorter limit in seconds for a bot that does nothing, since many levels would wait for such a player for ever.
    /// </summary>
    const float MaxIdleAttemptSeconds = 30;

    readonly GameDriver game;
    readonly PratciseGame host;
    readonly Skill skill;
    readonly Bot? bot;
    float ballLooseSeconds;

    /// <param name="bot">Replaces the level's own bot, for example by one that makes a certain mistake.</param>
    public LevelRun(GameDriver game, Skill skill, Bot? bot = null)
    {
        this.game = game;
        this.skill = skill;
        host = game.Level;
        game.CurrentDevice = skill.UsedDevice;
        if (skill != Skill.Idle)
        {
            this.bot =
                bot
                ?? Bot.CreateFor(host.Data!)
                ?? throw new DriverException($"{host.Data!.GetType().Name} has no bot.");
            this.bot.TakeControls(game.Controls, skill);
        }
    }

    public bool IsWon { get; private set; }

    public int Stars => host.Judge.Stars;

    /// <summary>The number that the run was ranked by: seconds, points, goals or attempts.</summary>
    public int Value => host.Judge.RankedResult;

    /// <summary>Whether each attempt was a success.</summary>
    public List<bool> Attempts { get; } = [];

    /// <summary>Seconds of play, including the time for which banners show.</summary>
    public float Seconds { get; private set; }

    public float CurrentAttemptSeconds { get; private set; }

    /// <summary>Longest time in seconds from a kick until the level judged it.</summary>
    public float MaxVerdictSeconds { get; private set; }

    /// <summary>What went wrong with the level, or null if nothing did.</summary>
    public string? Error { get; private set; }

    /// <summary>Seconds for which the bot looks at each banner.</summary>
    public float BannerSeconds { get; init; } = .6f;

    /// <summary>Plays until the level is won or lost, or until an attempt doesn't end.</summary>
    public LevelRun Play()
    {
        while (host.Phase < LevelPhase.Over && PlayAttempt()) { }
        return this;
    }

    /// <summary>Taps to start, and plays one attempt. Returns false if the attempt didn't end.</summary>
    public bool PlayAttempt()
    {
        host.ReportJudged += OnJudged;
        game.WaitUntilInputAccepted();
        for (int taps = 0; host.WaitForTap && taps < 3; taps++)
        {
            game.Controls.PressAndRelease(skill.UsedDevice == InputDevice.Gamepad ? Key.PadSouth : Key.Enter);
            game.RunFrames();
            if (host.Phase == LevelPhase.Description)
            {
                game.RunFrames();
            }
        }
        bot?.EndAttempt();
        ballLooseSeconds = 0;
        while (host.Phase == LevelPhase.Playing && Error == null && CurrentAttemptSeconds < AttemptLimitSeconds)
        {
            PlayFrame();
        }
        host.ReportJudged -= OnJudged;
        bot?.EndAttempt();
        if (host.Phase == LevelPhase.Playing)
        {
            Error ??=
                bot == null
                    ? null
                    : $"an attempt had no verdict after {AttemptLimitSeconds} s, at {host.ControlledPlayer?.Position:0}";
            return false;
        }
        CurrentAttemptSeconds = 0;
        Seconds += BannerSeconds;
        game.RunSeconds(BannerSeconds);
        return true;
    }

    float AttemptLimitSeconds =>
        bot == null && host.ChallengeDef()?.Type != LevelChallengeType.Time ? MaxIdleAttemptSeconds : MaxAttemptSeconds;

    void PlayFrame()
    {
        if (!host.HintBubble.IsHidden)
        {
            game.WaitUntil(() => !host.HintBubble.Animating);
            game.RunSeconds(BannerSeconds);
            game.PressKey(skill.UsedDevice == InputDevice.Gamepad ? Key.PadShoulderLeft : Key.H);
            game.WaitUntil(() => host.HintBubble.IsHidden);
        }
        bot?.Update();
        CurrentAttemptSeconds += GameDriver.FrameSeconds;
        Seconds += GameDriver.FrameSeconds;
        ballLooseSeconds = host.Ball.IsMoving ? ballLooseSeconds + GameDriver.FrameSeconds : 0;
        game.RunFrames();
        if (ballLooseSeconds > MaxLooseSeconds)
        {
            Error = $"a kick had no verdict after {MaxLooseSeconds} s";
        }
    }

    void OnJudged(bool success, Verdict verdict)
    {
        MaxVerdictSeconds = MathF.Max(MaxVerdictSeconds, ballLooseSeconds);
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
