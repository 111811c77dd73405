using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// A footballer's detailed meshes for close views, grouped by the shader that draws them. Hair and beard are drawn like
/// skin.
/// </summary>
sealed record CloseUpModel(Mesh[] Kit, Mesh[] Skin, Mesh Face);
