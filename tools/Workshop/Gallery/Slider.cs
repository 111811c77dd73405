using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// A control for choosing a number between two limits by dragging, clicking or direction keys. Subclasses draw it.
/// </summary>
public abstract class Slider : Pressable
{
    float value;

    protected Slider(Place place, float min, float max, float value)
        : base(place)
    {
        MinValue = min;
        MaxValue = max;
        this.value = value;
        PointerEvents.DragAxis = Vector2.UnitX;
        PointerEvents.Pressed += FollowPointer;
        PointerEvents.DragStarted += _ => FollowPointer();
        PointerEvents.Dragged += _ => FollowPointer();
    }

    public float MinValue { get; }
    public float MaxValue { get; }

    /// <summary>Distance between the values that can be chosen, counted from the lowest value. 0 allows any value.</summary>
    public float Step { get; set; }

    public event Action? Changed;

    public override bool HasListener => Changed != null;

    public float Value
    {
        get => value;
        set
        {
            float next = Math.Clamp(
                Step > 0 ? MinValue + MathF.Round((value - MinValue) / Step) * Step : value,
                MinValue,
                MaxValue
            );
            if (next == this.value)
            {
                return;
            }
            this.value = next;
            Changed?.Invoke();
        }
    }

    public float Fraction
    {
        get => MaxValue > MinValue ? (value - MinValue) / (MaxValue - MinValue) : 0;
        set => Value = MinValue + value * (MaxValue - MinValue);
    }

    /// <summary>X positions of the knob at the lowest and at the highest value.</summary>
    protected virtual (float From, float To) KnobRange => (0, Size.X);

    void FollowPointer()
    {
        if (!Enabled || Locked)
        {
            return;
        }
        var (from, to) = KnobRange;
        Fraction = (ToLocal(PointerEvents.Position).X - from) / (to - from);
    }

    public override bool HandleDirection(Vector2 direction)
    {
        if (direction.X == 0 || !Enabled || Locked)
        {
            return false;
        }
        Value += direction.X * (Step > 0 ? Step : (MaxValue - MinValue) / 10);
        return true;
    }
}
