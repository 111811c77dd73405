namespace Engine.Interface;

/// <summary>What the player does to the screens in one frame; tests write their own. Back is left to the game's navigation.</summary>
public readonly record struct StageInput(Vector2 Pointer, bool Held, float Wheel = 0, Vector2 Move = default, bool Accept = false, bool Back = false);
