namespace Strikora.Workshop;

/// <summary>
/// A bot's run through the open level, from its description to its result, with what was measured on the way.
/// </summary>
sealed class LevelRun
{
    /// <summary>Seconds after which a loose ball counts as forgotten by the level, which is an error.</summary>
    const float LongestWait = 12;
    const float LongestAttempt = 240;

    /// <summary>
    /// Shorter limit in seconds for a bot that does nothing, since many levels would wait for such a player for ever.
    /// </summary>
    const float LongestIdleAttempt = 30;

    readonly GameDriver game;
    readonly PratciseGame host;
    readonly Skill skill;
    readonly Bot? bot;
    float looseSeconds;

    /// <param name="bot">Replaces the level's own bot, for example by one that makes a certain mistake.</param>
    public LevelRun(GameDriver game, Skill skill, Bot? bot = null)
    {
        this.game = game;
        this.skill = skill;
        host = game.Level;
        game.Means = skill.Means;
        if (skill != Skill.Idle)
        {
            this.bot =
                bot ?? Bot.For(host.Data!) ?? throw new DriverException($"{host.Data!.GetType().Name} has no bot.");
            this.bot.SitDown(game.Player, skill);
        }
    }

    public bool Won { get; private set; }

    public int Stars => host.Judge.Stars;

    /// <summary>The number that the run was ranked by: seconds, points, goals or attempts.</summary>
    public int Value => host.Judge.JudgedValue;

    /// <summary>Whether each attempt was a success.</summary>
    public List<bool> Attempts { get; } = [];

    /// <summary>Seconds of play, including the time for which banners show.</summary>
    public float Seconds { get; private set; }

    public float AttemptSeconds { get; private set; }

    /// <summary>Longest time in seconds from a kick until the level judged it.</summary>
    public float LongestVerdict { get; private set; }

    /// <summary>What went wrong with the level, or null if nothing did.</summary>
    public string? Fault { get; private set; }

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
        host.Judged += Note;
        game.AwaitAttention();
        for (int taps = 0; host.WaitForTap && taps < 3; taps++)
        {
            game.Player.Strike(skill.Means == InputMeans.Gamepad ? Key.PadDown : Key.Enter);
            game.Frames();
            if (host.Phase == LevelPhase.Description)
            {
                game.Frames();
            }
        }
        bot?.EndAttempt();
        looseSeconds = 0;
        while (host.Phase == LevelPhase.Playing && Fault == null && AttemptSeconds < Limit)
        {
            PlayFrame();
        }
        host.Judged -= Note;
        bot?.EndAttempt();
        if (host.Phase == LevelPhase.Playing)
        {
            Fault ??=
                bot == null
                    ? null
                    : $"an attempt had no verdict after {Limit} s, at {host.ControlledPlayer?.Position:0}";
            return false;
        }
        AttemptSeconds = 0;
        Seconds += BannerSeconds;
        game.Seconds(BannerSeconds);
        return true;
    }

    float Limit =>
        bot == null && host.ChallengeDef()?.Type != LevelChallengeType.Time ? LongestIdleAttempt : LongestAttempt;

    void PlayFrame()
    {
        if (!host.HintBubble.IsHidden)
        {
            game.Await(() => !host.HintBubble.Animating);
            game.Seconds(BannerSeconds);
            game.Strike(skill.Means == InputMeans.Gamepad ? Key.PadShoulderLeft : Key.H);
            game.Await(() => host.HintBubble.IsHidden);
        }
        bot?.Update();
        AttemptSeconds += GameDriver.FrameSeconds;
        Seconds += GameDriver.FrameSeconds;
        looseSeconds = host.Ball.IsMoving ? looseSeconds + GameDriver.FrameSeconds : 0;
        game.Frames();
        if (looseSeconds > LongestWait)
        {
            Fault = $"a kick had no verdict after {LongestWait} s";
        }
    }

    void Note(bool success, Verdict verdict)
    {
        LongestVerdict = MathF.Max(LongestVerdict, looseSeconds);
        Won = verdict == Verdict.Won;
        if (verdict == Verdict.PlayOn)
        {
            return;
        }
        Attempts.Add(success);
        if (AttemptSeconds < 3 * GameDriver.FrameSeconds)
        {
            Fault = "an attempt ended in its first frames";
        }
    }
}
