namespace Engine.Drawing;

/// <summary>
/// Lets something with several shaders draw with one more of them in each frame, the first time that it is seen: a
/// driver takes long over each. Until then <see cref="WorldPainter.ShowsAll"/> is false.
/// </summary>
public sealed class ShaderDebut(int shaders)
{
    int allowed;
    long lastFrame = -1;

    public bool IsOver => allowed == shaders;

    /// <summary>How many of its shaders may draw now.</summary>
    public int Advance()
    {
        if (!IsOver && lastFrame != Time.Frame)
        {
            lastFrame = Time.Frame;
            allowed++;
        }
        if (!IsOver)
        {
            WorldPainter.NoteMissing();
        }
        return allowed;
    }
}
