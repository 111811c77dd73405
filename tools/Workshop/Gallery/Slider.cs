using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// A control for choosing a number between two limits by dragging, clicking or direction keys. Subclasses draw it.
/// </summary>
public abstract class Slider : Pressable
{
    float value;

    protected Slider(Place place, float least, float most, float value)
        : base(place)
    {
        Least = least;
        Most = most;
        this.value = value;
        Touch.Along = Vector2.UnitX;
        Touch.Pressed += Follow;
        Touch.DragStarted += _ => Follow();
        Touch.Dragged += _ => Follow();
    }

    public float Least { get; }
    public float Most { get; }

    /// <summary>
    /// Distance between the values that can be chosen, counted from the lowest value. 0 allows any value.
    /// </summary>
    public float Step { get; set; }

    public event Action? Changed;

    public override bool HasListener => Changed != null;

    public float Value
    {
        get => value;
        set
        {
            float next = Math.Clamp(Step > 0 ? Least + MathF.Round((value - Least) / Step) * Step : value, Least, Most);
            if (next == this.value)
            {
                return;
            }
            this.value = next;
            Changed?.Invoke();
        }
    }

    public float Share
    {
        get => Most > Least ? (value - Least) / (Most - Least) : 0;
        set => Value = Least + value * (Most - Least);
    }

    /// <summary>X positions of the knob at the lowest and at the highest value.</summary>
    protected virtual (float From, float To) Track => (0, Size.X);

    void Follow()
    {
        if (!Enabled || Locked)
        {
            return;
        }
        var (from, to) = Track;
        Share = (ToLocal(Touch.At).X - from) / (to - from);
    }

    public override bool Steer(Vector2 direction)
    {
        if (direction.X == 0 || !Enabled || Locked)
        {
            return false;
        }
        Value += direction.X * (Step > 0 ? Step : (Most - Least) / 10);
        return true;
    }
}
