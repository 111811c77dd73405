using Engine.Drawing;

namespace Strikora.Match;

/// <summary>A footballer's fine meshes, by the shader that draws them. Hair and beard count as skin.</summary>
sealed record CloseModel(Mesh[] Kit, Mesh[] Skin, Mesh Face);
