namespace Engine;

/// <summary>A button of the game and the keys that stand for it.</summary>
sealed record VirtualButton(string Name, params Key[] Keys);
