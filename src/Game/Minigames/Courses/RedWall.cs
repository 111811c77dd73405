namespace Strikora.Minigames;

/// <summary>
/// The red wall that follows the player. Its zone is so long that no player can run through it to the other side.
/// </summary>
public static class RedWall
{
    /// <summary>Local x position of the wall's centre at the start.</summary>
    public const float StartX = -290;

    public static void Reset(PratciseCheckpoint wall)
    {
        wall.RedColors();
        wall.Transform.LocalPosition = new(StartX, 0, 0);
    }

    public static void Advance(PratciseCheckpoint wall, float speed) =>
        wall.Transform.Position += wall.Transform.Right * speed * Time.Delta;
}
