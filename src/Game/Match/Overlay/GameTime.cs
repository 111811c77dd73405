using Engine.Interface;

namespace Strikora.Match;

/// <summary>
/// The match clock: ninety game minutes pass in a few real ones. In added time, the clock stays at the last minute of
/// the half, and a board shows the added minutes.
/// </summary>
public sealed class GameTime : Component
{
    const float Width = 120;
    const float WidthInAddedTime = 180;
    static readonly string[] _numCache =
    [
        .. Enumerable.Range(0, 91).Select(i => i.ToString("00", CultureInfo.InvariantCulture)),
    ];

    public required Element timeCanvas;
    public required Label minutes;
    public required Label seconds;
    public required Label extraTimeField;
    public required Image bg;

    /// <summary>The clock's own rectangle, which grows in added time.</summary>
    public required Element rect;

    /// <summary>Factor by which the clock's width is enlarged.</summary>
    public float widthFactor = 1;
    public int scaledGameTime = 4;
    public int fullTimeMinutes = 90;
    public int halfTimeExtra = 2;
    public int fullTimeExtra = 4;
    public int baseTimeLength = 2;
    public Colour defaultColor = Colour.White;
    public Colour overTimeColor = new(252, 238, 33);
    public Colour fontColor = new(252, 238, 33);

    float scaledSecondLengthInv;
    float gameTime;
    float _overtimeTimer;
    double _pauseStart;
    double _pauseDuration;
    int gameMinutes;
    int gameSeconds;
    int halfTimeMinutes;
    bool _isPlaying;
    bool _wasHalfTime;
    bool _wasFullTime;
    bool _overtimeSet;
    bool _overtimeAnim;

    public int GameMinutes => gameMinutes;
    public bool IsFirstHalf => !_wasHalfTime;
    public bool IsSecondHalf => _wasHalfTime;
    public bool IsHalfTime => !_wasHalfTime && gameMinutes >= halfTimeMinutes + halfTimeExtra;
    public bool IsFullTime => _wasFullTime || (_wasHalfTime && gameMinutes >= fullTimeMinutes + fullTimeExtra);
    public bool ShouldFinish => IsHalfTime || IsFullTime;

    protected override void OnWake() => ResetGameTime();

    public void Setup(int multiplier)
    {
        scaledGameTime = (multiplier + 1) * baseTimeLength;
        scaledSecondLengthInv = 1 / (scaledGameTime * 60f / 5400);
    }

    public void StartPlaying()
    {
        _isPlaying = true;
        if (_pauseStart > 0)
        {
            _pauseDuration = Time.UnscaledNow - _pauseStart;
        }
    }

    public void PausePlaying()
    {
        _isPlaying = false;
        _pauseStart = Time.UnscaledNow;
    }

    public void ResetGameTime()
    {
        gameTime = 0;
        gameMinutes = 0;
        gameSeconds = 0;
        _overtimeSet = false;
        _wasHalfTime = false;
        _wasFullTime = false;
        halfTimeMinutes = fullTimeMinutes / 2;
        HideAddedTime();
        UpdateTimeText();
    }

    /// <summary>Sets the clock to the beginning of the second half.</summary>
    public void SetHalfTime()
    {
        _wasHalfTime = true;
        _overtimeSet = false;
        gameTime = 0;
        gameMinutes = halfTimeMinutes;
        gameSeconds = 0;
        HideAddedTime();
        UpdateTimeText();
    }

    /// <summary>Sets the clock for a level that begins in the middle of a match. The minutes count from 0 to 90.</summary>
    public void SetGameTime(int minutes, int seconds)
    {
        gameMinutes = (int)(minutes / 90f * fullTimeMinutes);
        gameSeconds = seconds;
        _wasHalfTime = gameMinutes >= halfTimeMinutes;
        _wasFullTime = gameMinutes >= fullTimeMinutes;
        UpdateTimeText();
    }

    public void Show(bool s)
    {
        timeCanvas.Shown = s;
        if (s && _overtimeSet)
        {
            SetOvertimeColor();
        }
        else
        {
            ResetTimeColor();
        }
    }

    protected override void OnUpdate()
    {
        if (!_isPlaying)
        {
            return;
        }
        if (!(_wasHalfTime && _wasFullTime) && gameMinutes < LastMinute)
        {
            double delta = Time.UnscaledDelta;
            if (_pauseDuration > 0)
            {
                // The first frame after a pause still includes some of the paused time.
                if (_pauseDuration < delta)
                {
                    delta -= _pauseDuration;
                }
                _pauseStart = 0;
                _pauseDuration = 0;
            }
            gameTime += (float)delta * scaledSecondLengthInv;
            UpdateSeconds();
            UpdateMinutes();
            UpdateTimeText();
        }
        OvertimeAnim();
    }

    int LastMinute => _wasHalfTime ? fullTimeMinutes + fullTimeExtra : halfTimeMinutes + halfTimeExtra;

    public void UpdateSeconds()
    {
        while (gameTime >= 1)
        {
            gameTime--;
            gameSeconds++;
        }
    }

    void UpdateMinutes()
    {
        while (gameSeconds >= 60)
        {
            gameSeconds -= 60;
            gameMinutes = Math.Min(gameMinutes + 1, LastMinute);
        }
    }

    void UpdateTimeText()
    {
        int lastShownMinute = _wasHalfTime ? fullTimeMinutes : halfTimeMinutes;
        int shown = Math.Clamp(gameMinutes, 0, lastShownMinute);
        minutes.Text = _numCache[Math.Min(shown, _numCache.Length - 1)];
        seconds.Text = _numCache[shown < lastShownMinute ? Math.Clamp(gameSeconds, 0, 59) : 0];
        if (_overtimeSet || gameMinutes < lastShownMinute)
        {
            return;
        }
        _overtimeSet = true;
        extraTimeField.Shown = true;
        extraTimeField.Text = _wasHalfTime ? "+3'" : "+1'";
        SetOvertimeColor();
    }

    // ---- the added-time board

    void SetOvertimeColor()
    {
        extraTimeField.Colour = fontColor.ScaleAlpha(0);
        _overtimeTimer = 0;
        _overtimeAnim = true;
    }

    void OvertimeAnim()
    {
        if (!_overtimeAnim)
        {
            return;
        }
        _overtimeTimer += 4 * Time.Delta;
        float widening = Maths.Clamp01(_overtimeTimer);
        bg.Colour = defaultColor.Lerp(overTimeColor, widening);
        SetWidth(Width + (WidthInAddedTime - Width) * widening);
        extraTimeField.Colour = fontColor.ScaleAlpha(Maths.Clamp01(_overtimeTimer - 1));
        _overtimeAnim = _overtimeTimer < 2;
    }

    void HideAddedTime()
    {
        extraTimeField.Shown = false;
        ResetTimeColor();
    }

    void ResetTimeColor()
    {
        bg.Colour = defaultColor;
        SetWidth(Width);
        _overtimeAnim = false;
    }

    void SetWidth(float width) =>
        rect.Place = rect.Place with { Size = rect.Place.Size with { X = width * widthFactor } };
}
