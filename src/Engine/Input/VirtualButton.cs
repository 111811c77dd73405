namespace Engine;

/// <summary>A button that the game defines by name, such as "Pass", and the keys that press it.</summary>
public sealed record VirtualButton(string Name, params Key[] Keys);
