using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A place in a list where the focus can rest, though there is nothing to press.</summary>
public sealed class FocusStop(Place place) : Pressable(place);
