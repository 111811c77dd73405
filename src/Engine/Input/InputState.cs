namespace Engine;

/// <summary>All keys, fingers and sticks at one moment. The source fills it anew each frame.</summary>
public sealed class InputState
{
    static readonly int keyCount = Enum.GetValues<Key>().Length;

    readonly bool[] isDown = new bool[keyCount];

    /// <summary>Position of the mouse, with or without a pressed button.</summary>
    public Vector2 PointerPosition;
    public readonly List<(int Id, Vector2 Position)> Touches = [];
    public float Wheel;

    /// <summary>A gamepad's left stick as the device reports it: x to the right, y up.</summary>
    public Vector2 Stick;

    public int GamepadCount;

    /// <summary>Characters typed since the last frame.</summary>
    public string Typed = "";

    public bool this[Key key]
    {
        get => isDown[(int)key];
        set => isDown[(int)key] = value;
    }

    public bool IsAnyDown => Array.IndexOf(isDown, true) >= 0;

    public void Clear()
    {
        Array.Clear(isDown);
        Touches.Clear();
        Wheel = 0;
        Stick = default;
        GamepadCount = 0;
        Typed = "";
    }

    /// <summary>Clears what happens only once, such as typed text and steps of the wheel.</summary>
    internal void ForgetEvents()
    {
        Wheel = 0;
        Typed = "";
    }

    internal void CopyFrom(InputState other)
    {
        other.isDown.CopyTo(isDown, 0);
        Touches.Clear();
        Touches.AddRange(other.Touches);
        PointerPosition = other.PointerPosition;
        Wheel = other.Wheel;
        Stick = other.Stick;
        GamepadCount = other.GamepadCount;
        Typed = other.Typed;
    }
}
