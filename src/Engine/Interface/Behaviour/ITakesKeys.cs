namespace Engine.Interface;

/// <summary>Keeps all keys to itself for a while, as a text field does while one writes in it.</summary>
interface ITakesKeys
{
    bool TakesKeys { get; }
    void Keys(float seconds);

    /// <summary>The focus goes elsewhere, or the element has been hidden.</summary>
    void LeaveKeys();
}
