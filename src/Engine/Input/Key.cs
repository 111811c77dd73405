namespace Engine;

/// <summary>Everything that can be pressed, by name: keys, mouse buttons and the buttons of any gamepad.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Num0, Num1, Num2, Num3, Num4, Num5, Num6, Num7, Num8, Num9, NumPlus, NumMinus, NumEnter,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down, Space, Enter, Escape, Tab, Backspace, Delete, Insert, Home, End, PageUp, PageDown,
    Shift, Control, Alt, Comma, Period, Minus, Plus,
    MouseLeft, MouseRight, MouseMiddle,
    /// <summary>The four buttons under the right thumb, by where they lie.</summary>
    PadDown, PadRight, PadLeft, PadUp,
    CrossUp, CrossRight, CrossDown, CrossLeft,
    PadShoulderLeft, PadShoulderRight, PadTriggerLeft, PadTriggerRight, PadSelect, PadStart, PadStickLeft, PadStickRight,
}
