using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>An invisible element that can have the focus, for example a row of a list.</summary>
public sealed class InvisibleFocusTarget(Place place) : Pressable(place);
