namespace Engine.Drawing;

/// <summary>
/// Spreads the work of compiling shaders over several frames. An object with several shaders uses one more of them in
/// each frame after it is first seen. Until all are in use, <see cref="WorldPainter.ShowsAll"/> is false.
/// </summary>
public sealed class ShaderDebut(int shaders)
{
    int allowed;
    long lastFrame = -1;

    public bool IsOver => allowed == shaders;

    /// <summary>
    /// Returns how many of the object's shaders may be used now. Must be called whenever the object is drawn.
    /// </summary>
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
