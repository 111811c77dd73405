namespace Strikora.Match;

public static class TrophyModel
{
    /// <summary>Creates a trophy that can stand on something or be lifted. Its origin is at its foot.</summary>
    public static SceneObject Create(string model)
    {
        var trophy = new SceneObject(model);
        trophy.Add(new PropRenderer { Model = model });
        return trophy;
    }
}
