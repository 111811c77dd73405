namespace Engine;

/// <summary>All keys, fingers and sticks at one moment. The source fills it anew each frame.</summary>
public sealed class InputState
{
    static readonly int keyCount = Enum.GetValues<Key>().Length;

    readonly bool[] down = new bool[keyCount];

    /// <summary>Position of the mouse, with or without a pressed button.</summary>
    public Vector2 Pointer;
    public readonly List<(int Id, Vector2 Position)> Touches = [];
    public float Wheel;

    /// <summary>A gamepad's left stick as the device reports it: x to the right, y up.</summary>
    public Vector2 Stick;

    /// <summary>Number of gamepads that are plugged in.</summary>
    public int Gamepads;

    /// <summary>Characters typed since the last frame.</summary>
    public string Typed = "";

    public bool this[Key key]
    {
        get => down[(int)key];
        set => down[(int)key] = value;
    }

    public bool AnyDown => Array.IndexOf(down, true) >= 0;

    public void Clear()
    {
        Array.Clear(down);
        Touches.Clear();
        Wheel = 0;
        Stick = default;
        Gamepads = 0;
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
        other.down.CopyTo(down, 0);
        Touches.Clear();
        Touches.AddRange(other.Touches);
        Pointer = other.Pointer;
        Wheel = other.Wheel;
        Stick = other.Stick;
        Gamepads = other.Gamepads;
        Typed = other.Typed;
    }
}
