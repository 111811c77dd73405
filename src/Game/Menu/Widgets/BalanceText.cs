using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Menu;

/// <summary>A balance in a header. A change flies into the number, which then rolls to its new value.</summary>
public abstract class BalanceText : Component
{
    const float CountSpeed = 4;
    static readonly Colour gain = new(140, 198, 63);
    static readonly Colour loss = new(255, 29, 37);

    /// <summary>Everything that belongs to it.</summary>
    public required Element group;
    public required Label text;
    public required Label animText;

    /// <summary>Where a tap leads to the shop.</summary>
    public required Element clickAreaTr;
    public required StateMachine animator;
    int from;
    int to;
    float timer = 1;

    protected abstract int Balance { get; }
    protected abstract float ClickMargin { get; }
    protected abstract string TextOf(int value);

    protected override void OnWake()
    {
        animText.Shown = false;
        SetState(enabled: false);
    }

    public void SetState(bool enabled) => group.Shown = enabled;

    protected void ShowBalance() => UpdateCurrencyText(Balance);

    void UpdateCurrencyText(int value)
    {
        text.Text = TextOf(value);
        float width = text.Paragraph.Wanted.X;
        text.Place = text.Place with { Size = text.Place.Size with { X = width } };
        clickAreaTr.Place = clickAreaTr.Place with { Size = clickAreaTr.Place.Size with { X = width + ClickMargin } };
    }

    /// <summary>Lets a change fly into the number. The balance holds it already.</summary>
    protected void ShowChange(int value)
    {
        if (value == 0)
        {
            return;
        }
        from = Balance - value;
        to = Balance;
        timer = 1;
        UpdateCurrencyText(from);
        UpdateCurrencyAnimText(value);
        animator.Set(value > 0 ? "plus" : "minus");
    }

    void UpdateCurrencyAnimText(int value)
    {
        animText.Text = (value > 0 ? "+" : "-") + Number(Math.Abs(value));
        animText.Colour = value > 0 ? gain : loss;
        animText.Shown = true;
    }

    /// <summary>The change has reached the number.</summary>
    public void StartLerpEvent() => timer = 0;

    protected override void OnUpdate()
    {
        if (timer >= 1)
        {
            return;
        }
        timer = Math.Min(1, timer + CountSpeed * Time.Delta);
        UpdateCurrencyText((int)MathF.Round(Maths.Lerp(from, to, timer)));
        if (timer >= 1)
        {
            UpdateCurrencyText(to);
        }
    }

    protected static string Number(int value) => value.ToString("n0", CultureInfo.InvariantCulture);
}
