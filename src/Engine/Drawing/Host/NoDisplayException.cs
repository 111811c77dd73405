namespace Engine.Drawing;

public sealed class NoDisplayException()
    : Exception("The game needs a screen with OpenGL 3.3. On a machine without one, start it under xvfb-run.");
