namespace Engine.Drawing;

/// <summary>
/// Spreads the work of compiling shaders over several frames. An object with several shaders uses one of them in its first
/// frame, two in the second, and so on. Until all are in use, <see cref="WorldPainter.IsPictureComplete"/> is false.
/// </summary>
public sealed class ShaderWarmUp(int shaderCount)
{
    int allowedShaderCount;
    long lastFrame = -1;

    public bool IsOver => allowedShaderCount == shaderCount;

    /// <summary>
    /// Returns how many of the object's shaders may be used now. Must be called whenever the object is drawn.
    /// </summary>
    public int AllowNextShader()
    {
        if (!IsOver && lastFrame != Time.Frame)
        {
            lastFrame = Time.Frame;
            allowedShaderCount++;
        }
        if (!IsOver)
        {
            WorldPainter.MarkIncomplete();
        }
        return allowedShaderCount;
    }
}
