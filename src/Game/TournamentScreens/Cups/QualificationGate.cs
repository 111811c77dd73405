using Engine.Interface;

namespace Strikora.TournamentScreens;

/// <summary>The gate between a cup's levels and its matches. It shows the collected stars and counts up new ones.</summary>
public abstract class QualificationGate : Element
{
    /// <summary>
    /// Final value of the timer that counts the stars. All stars are counted when it reaches 1; a pause follows.
    /// </summary>
    const float StarCountTimerEnd = 1.5f;

    readonly QualifyMessage message;
    int _oldStars;
    int _aquiredStars;
    QualificationState stateAfterCount;

    protected QualificationGate(Place place, QualifyMessage message)
        : base(place)
    {
        this.message = Add(message);
        PointerEvents.Clicked += () =>
        {
            if (_oldStars == _aquiredStars)
            {
                OnTapped();
            }
        };
    }

    public required int RequiredStars { get; init; }

    /// <summary>Number of stars that the gate shows, with a fraction while it counts.</summary>
    public float StarsShown { get; private set; }

    public QualificationState State => message.State;

    protected int MaxStars { get; private set; } = 1;

    protected abstract float StarCountSpeedFactor { get; }

    /// <param name="gain">Number of new stars, which stay hidden until <see cref="SliderAnimation"/> counts them.</param>
    public void Setup(CupProgress cup, int gain, bool wasQualified)
    {
        MaxStars = Math.Max(1, cup.MaxStars);
        _aquiredStars = Math.Min(cup.TotalStars, MaxStars);
        _oldStars = Math.Clamp(_aquiredStars - gain, 0, _aquiredStars);
        stateAfterCount =
            cup.CanQualify ? QualificationState.Qualified
            : cup.HasEnoughStars ? QualificationState.LevelsLeft
            : QualificationState.TooFewStars;
        var state =
            _oldStars == _aquiredStars || wasQualified ? stateAfterCount
            : _oldStars < RequiredStars ? QualificationState.TooFewStars
            : QualificationState.LevelsLeft;
        message.Show(state, RequiredStars);
        StarsShown = _oldStars;
        SetValue(_oldStars, isCounting: false);
    }

    public IEnumerator<Wait> SliderAnimation()
    {
        int gain = _aquiredStars - _oldStars;
        float mult = Math.Max(1, StarCountSpeedFactor * (4 - gain));
        for (float timer = 0; gain > 0 && timer < StarCountTimerEnd; timer += Time.Delta * mult)
        {
            ShowStarCount(Maths.Lerp(_oldStars, _aquiredStars, Math.Min(1, timer)));
            yield return Wait.NextFrame;
        }
        ShowStarCount(_aquiredStars);
        _oldStars = _aquiredStars;
        yield return Wait.While(() => message.BlockUpdate && Visible);
    }

    public void UpdateQualifyText() => message.Show(State, RequiredStars);

    protected abstract void SetValue(int stars, bool isCounting);

    protected virtual void OnTapped()
    {
        if (State != QualificationState.Qualified)
        {
            message.Shake();
        }
    }

    void ShowStarCount(float stars)
    {
        StarsShown = stars;
        SetValue((int)stars, isCounting: true);
        UpdateVisual((int)stars);
    }

    void UpdateVisual(int stars)
    {
        if (stars >= RequiredStars && State != stateAfterCount)
        {
            message.UnlockSwapTexts(stateAfterCount);
        }
    }
}
