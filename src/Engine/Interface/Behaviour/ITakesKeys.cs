namespace Engine.Interface;

/// <summary>An element that captures the keyboard, as a text field does while it is edited.</summary>
interface ITakesKeys
{
    bool TakesKeys { get; }
    void Keys(float seconds);

    /// <summary>The focus goes elsewhere, or the element has been hidden.</summary>
    void LeaveKeys();
}
