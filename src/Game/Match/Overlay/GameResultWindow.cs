using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Match;

/// <summary>Shows score and statistics after each half and during a pause.</summary>
public sealed class GameResultWindow : GameWindow
{
    const string ScoreFormat = "{0}-{1}";
    const string ScoreFormatPenalty = "{0}-{1}p";
    const string OriginalScoreFormat = "({0} - {1})";
    const float MinStatisticBarWidth = 15;

    /// <summary>
    /// Scale of the score when a line appears below it, or after a shoot-out, where the score is longer since it ends in
    /// "p".
    /// </summary>
    const float ScoreScaleWithLineBelow = .76f;

    public required Label header;
    public required Label scoreValue;

    /// <summary>The line below the score: the score before a shoot-out, or the total of both legs in a second leg.</summary>
    public required Label penaltyScoreValue;
    public required Foundation.Team homeTeam;
    public required Foundation.Team awayTeam;

    // Each array has one item for the home team, then one for the away team.
    public required Label[] attempts;
    public required Label[] onTarget;
    public required Label[] possession;
    public required Label[] passes;
    public required Shape[] attemptsImage;
    public required Shape[] onTargetImage;
    public required Shape[] possessionImage;
    public required Shape[] passesImage;

    /// <summary>Backgrounds of crest and name in the colour of each team, the home team's first.</summary>
    public required Shape[] teamNameBackgrounds;
    public required Element pauseButtons;
    public required Pressable continueButtonTr;
    public required Pressable resumeButton;
    public required StateMachine animator;
    public float maxVisualWidth = 350;
    public float maxVisualHeight = 38;
    bool _isFullTime;
    bool _isShootout;
    bool _continueClicked;
    bool isPause;

    static Game game => Game.Instance!;
    static GameStats gameStats => GameStats.Instance!;

    public bool IsPause => isPause;

    public void SetTeams(TeamDefinition home, TeamDefinition away)
    {
        homeTeam.Show(home, home.Name);
        awayTeam.Show(away, away.Name);

        PaintNameBackground(teamNameBackgrounds[0], home.FlagColor, homeTeam.teamName);
        PaintNameBackground(teamNameBackgrounds[1], away.FlagColor, awayTeam.teamName);
    }

    static void PaintNameBackground(Shape plate, Colour colour, Label name)
    {
        colour = colour.WithAlpha(1);
        plate.Fill = Fill.Gradient(0, colour, colour.Lerp(Colours.DarkBlue, .3f));
        name.Colour = .3f * colour.R + .59f * colour.G + .11f * colour.B > 150 ? Colours.DarkBlue : Colour.White;
    }

    public void SetScore(int home, int away, int originalHome, int originalAway, bool wasShootout, bool isShootoutLevel)
    {
        scoreValue.Text = string.Format(
            CultureInfo.InvariantCulture,
            wasShootout ? ScoreFormatPenalty : ScoreFormat,
            home,
            away
        );
        scoreValue.Scale = new(wasShootout ? ScoreScaleWithLineBelow : 1);
        penaltyScoreValue.Shown = wasShootout && !isShootoutLevel;
        penaltyScoreValue.Text = string.Format(
            CultureInfo.InvariantCulture,
            OriginalScoreFormat,
            originalHome,
            originalAway
        );
    }

    /// <summary>Shows the total score of both legs, which decides the tie.</summary>
    public void SetTotalOfBothLegs(int home, int away)
    {
        scoreValue.Scale = new(ScoreScaleWithLineBelow);
        penaltyScoreValue.Shown = true;
        penaltyScoreValue.Text = Loc.GetFormatted("game_both_legs", home, away);
    }

    public void SetHalfTime()
    {
        SetHeader("game_halftime");
        _isFullTime = false;
        _isShootout = false;
    }

    public void SetFullTime(bool shootout)
    {
        SetHeader("game_fulltime");
        _isShootout = shootout;
        _isFullTime = !shootout;
    }

    void SetHeader(string key) => header.Text = Loc.Get(key, Loc.NotTranslated);

    public void ResetValues() => _continueClicked = false;

    public void SetValues(bool pause)
    {
        isPause = pause;
        SetButtons(pause);
        if (pause)
        {
            SetHeader("pause_title");
        }
        var home = gameStats.Stats(TeamSide.Home);
        var away = gameStats.Stats(TeamSide.Away);
        float total = home.GetPossessionTotal + away.GetPossessionTotal;
        if (total == 0)
        {
            total = 100;
        }
        int Share(float seconds) => (int)MathF.Round(seconds * 100 / total, MidpointRounding.ToEven);
        int homePercent = Share(home.GetPossessionTotal);
        int awayPercent = Share(away.GetPossessionTotal);

        SetStatisticsRow(attempts, attemptsImage, home.GetShotsTotal, away.GetShotsTotal);
        SetStatisticsRow(onTarget, onTargetImage, home.GetShotsOnTargetTotal, away.GetShotsOnTargetTotal);
        SetStatisticsRow(possession, possessionImage, homePercent, awayPercent, "%", 100);
        SetStatisticsRow(passes, passesImage, home.GetPassesCompleted, away.GetPassesCompleted);
    }

    void SetStatisticsRow(Label[] texts, Shape[] bars, int home, int away, string unit = "", int total = 0)
    {
        int[] values = [home, away];
        if (total == 0)
        {
            total = home + away;
        }
        for (int i = 0; i < 2; i++)
        {
            if (i < texts.Length)
            {
                texts[i].Text = values[i] + unit;
            }
            if (i >= bars.Length)
            {
                continue;
            }
            float width = values[i] == 0 ? MinStatisticBarWidth : maxVisualWidth * values[i] / total;
            bars[i].Place = bars[i].Place with { Size = new(width, maxVisualHeight) };
            bars[i].Fill = Colours.Career;
        }
        VisualDarker(
            home > away ? 1
                : away > home ? 2
                : 0,
            bars,
            Colours.Career
        );
    }

    /// <summary>
    /// Darkens the bar of the team with the lower value. <paramref name="loser"/> is 1 for the away team and 2 for the home
    /// team.
    /// </summary>
    public static void VisualDarker(int loser, Shape[] bars, Colour colour)
    {
        if (loser is 1 or 2 && bars.Length == 2)
        {
            bars[2 - loser].Fill = new Colour((byte)(colour.R * .7f), (byte)(colour.G * .7f), (byte)(colour.B * .7f));
        }
    }

    public void SetButtons(bool pause)
    {
        pauseButtons.Shown = pause;
        continueButtonTr.Shown = !pause;
        mainCanvas.MainButton = pause ? resumeButton : continueButtonTr;
    }

    public override void Show()
    {
        base.Show();
        Input.IgnorePressesBriefly();
        // If a pause ends and begins again in the same frame, the window must not be hidden after it has been shown.
        animator.Reset("hideInstant");
        if (isPause)
        {
            // A pause begins after the frame's animations, so a trigger would take effect one frame too late.
            animator.Play("showInstant");
        }
        else
        {
            animator.Set("show");
        }
    }

    public override void Hide()
    {
        if (isPause)
        {
            mainCanvas.HideWithAnimation();
            animator.Set("hideInstant");
        }
        base.Hide();
    }

    public void ContinueClicked()
    {
        if (_continueClicked)
        {
            return;
        }
        _continueClicked = true;
        AudioManager.PlayClick();
        animator.Set("hide");
    }

    /// <summary>Called when the window has closed. Starts the second half or a shoot-out, or returns to the menu.</summary>
    public void HideEvent()
    {
        if (_isShootout)
        {
            game.Shootout.PenaltyShootout();
        }
        else if (_isFullTime)
        {
            game.QuitClicked(finished: true);
        }
        else
        {
            game.KickOff.NextHalf();
        }
    }
}
