namespace Engine;

/// <summary>A button of the game and the keys that stand for it.</summary>
public sealed record VirtualButton(string Name, params Key[] Keys);
