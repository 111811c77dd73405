namespace Strikora.Stage;

/// <summary>A line of a shader whose result GLSL doesn't define.</summary>
/// <param name="Description">What is wrong, and the line.</param>
/// <param name="Scene">Where this was drawn first.</param>
/// <param name="Count">How many pixels or corners of triangles had such a result.</param>
sealed record UndefinedResult(string Description, string Program, string Scene, uint Count);
