using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Checks that the screen shows the right score, points, stars and coins, and that a won level is saved.</summary>
sealed class CounterWatcher(LevelVerdicts verdicts) : EffectWatcher
{
    /// <summary>Frames for which a counter that is still counting up may show a wrong number.</summary>
    const int MaxWrongFrames = 240;

    readonly Dictionary<string, int> wrongFrames = [];

    public override void Look()
    {
        if (verdicts.Level is { IsReady: true } level)
        {
            CheckLevel(level);
        }
        if (Game.Instance is { } match)
        {
            string score = $"{match.UIGameScore.HomeScore}-{match.UIGameScore.AwayScore}";
            Compare("the score over the match", match.UIGameScore.scoreValue.Text, score, MaxWrongFrames);
        }
        foreach (var coins in World.FindAll<CurrencyText>())
        {
            if (coins.text.Visible)
            {
                string saved = Currency.Instance.Coins.ToString("n0", CultureInfo.InvariantCulture);
                Compare("the number of coins in the header", coins.text.Text, saved, MaxWrongFrames);
            }
        }
    }

    void CheckLevel(PratciseGame level)
    {
        var judge = level.Judge;
        bool isOver = level.Phase == LevelPhase.Over;
        if (isOver && level.ChallengeDef() != null)
        {
            int lit = level.hud.challengeStars.Children.OfType<Image>().Count(star => star.Colour == Colours.Shop);
            Compare("the number of stars over the level", $"{lit}", $"{judge.Stars}", 2);
        }
        if (level.hud.score.Shown)
        {
            Compare("the points over the level", level.hud.score.NumberLabel.Text, $"{judge.CurrentScore}", 2);
        }
        if (isOver && verdicts.Verdict == Verdict.Won && level.GameType == GameType.Pratcise)
        {
            Compare("what is saved of the level", level.IsLevelCompleted() ? "won" : "not won", "won", 2);
        }
    }

    /// <param name="maxFrames">
    /// Frames after which a difference between the shown and the expected text counts as an error.
    /// </param>
    void Compare(string what, string shown, string expected, int maxFrames)
    {
        int wrong = shown == expected ? 0 : wrongFrames.GetValueOrDefault(what) + 1;
        wrongFrames[what] = wrong;
        if (wrong == maxFrames)
        {
            Report($"{what} says {shown}, and {expected} would be correct");
        }
    }
}
