using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>A place in a list where the focus can rest. It draws nothing itself.</summary>
public sealed class FocusStop(Place place) : Pressable(place);
