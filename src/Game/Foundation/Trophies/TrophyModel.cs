namespace Strikora.Foundation;

public static class TrophyModel
{
    /// <summary>A trophy to stand on something or to be lifted; its pivot is its foot.</summary>
    public static SceneObject Create(string model)
    {
        var trophy = new SceneObject(model);
        trophy.Add(new PropRenderer { Model = model });
        return trophy;
    }
}
