using Engine.Interface;

namespace Strikora.Match;

/// <summary>The score, and the boards that show it during play and during a shoot-out.</summary>
public sealed class GameScore : Component
{
    const string ScoreValueFormat = "{0}-{1}";

    public Element? matchCanvas;
    public Element? penaltyCanvas;

    /// <summary>Both boards; an achievement dims them.</summary>
    public Element? canvasGroup;
    public Foundation.Team? homeTeam;
    public Foundation.Team? awayTeam;

    // The same teams on the shoot-out's board.
    public Foundation.Team? homeSecond;
    public Foundation.Team? awaySecond;

    public Label? scoreValue;
    public Label? scoreValuePenalty;
    public PenaltyAttempts homePenaltyAttempts = new();
    public PenaltyAttempts awayPenaltyAttempts = new();
    float _canvasAlpha = 1;
    bool _updateAlpha;

    public int HomeScore { get; private set; }
    public int AwayScore { get; private set; }
    public PenaltyAttempts HomePenalties => homePenaltyAttempts;
    public PenaltyAttempts AwayPenalties => awayPenaltyAttempts;
    public bool IsMaxPenaltyAttempts => homePenaltyAttempts.IsMaxAttempt && awayPenaltyAttempts.IsMaxAttempt;
    public bool BothHadPenaltyAttempt =>
        homePenaltyAttempts.CurrentAttempt > 0
        && homePenaltyAttempts.CurrentAttempt == awayPenaltyAttempts.CurrentAttempt;

    public void ClearPenaltyAttempts()
    {
        homePenaltyAttempts.ClearAttempts();
        awayPenaltyAttempts.ClearAttempts();
    }

    public void SetPenaltyMode(bool p)
    {
        if (matchCanvas != null)
        {
            matchCanvas.Shown = !p;
        }
        if (penaltyCanvas != null)
        {
            penaltyCanvas.Shown = p;
        }
    }

    public void IncHomeScore(bool updateValue)
    {
        HomeScore++;
        if (updateValue)
        {
            UpdateTexts();
        }
    }

    public void IncAwayScore(bool updateValue)
    {
        AwayScore++;
        if (updateValue)
        {
            UpdateTexts();
        }
    }

    public void ResetScore() => SetScore(0, 0);

    public void SetScore(int home, int away)
    {
        HomeScore = home;
        AwayScore = away;
        UpdateTexts();
    }

    void UpdateTexts()
    {
        string score = string.Format(ScoreValueFormat, HomeScore, AwayScore);
        if (scoreValue != null)
        {
            scoreValue.Text = score;
        }
        if (scoreValuePenalty != null)
        {
            scoreValuePenalty.Text = score;
        }
    }

    public void SetHomeTeam(TeamDefinition def)
    {
        homeTeam.Show(def, def.ShortestName);
        homeSecond.Show(def, def.ShortestName);
    }

    public void SetAwayTeam(TeamDefinition def)
    {
        awayTeam.Show(def, def.ShortestName);
        awaySecond.Show(def, def.ShortestName);
    }

    public void SetAlpha(float alpha, bool instant)
    {
        if (canvasGroup == null)
        {
            return;
        }
        _canvasAlpha = alpha;
        _updateAlpha = !instant && matchCanvas is { Shown: true };
        if (!_updateAlpha)
        {
            canvasGroup.Alpha = alpha;
        }
    }

    protected override void OnUpdate()
    {
        if (!_updateAlpha || canvasGroup == null)
        {
            return;
        }
        canvasGroup.Alpha = Maths.Lerp(canvasGroup.Alpha, _canvasAlpha, Time.Delta * 3);
        if (MathF.Abs(canvasGroup.Alpha - _canvasAlpha) > .001f)
        {
            return;
        }
        canvasGroup.Alpha = _canvasAlpha;
        _updateAlpha = false;
    }
}
