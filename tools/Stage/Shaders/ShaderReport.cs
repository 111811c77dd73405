namespace Strikora.Stage;

/// <summary>What one process has compiled and drawn.</summary>
/// <param name="Failure">Why the process couldn't draw everything, or null.</param>
sealed record ShaderReport(CompiledProgram[] Programs, UndefinedResult[] Undefined, string? Failure = null);

/// <summary>A vertex shader and a fragment shader as the game compiles them, with all that belongs to the variant.</summary>
/// <param name="Scene">The scene in which it was first seen to draw something, or null.</param>
sealed record CompiledProgram(string Name, string Vertex, string Fragment, string? Scene);
