using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Elements of the card that shows one category of practices.</summary>
sealed record PracticeCategory(Pressable Button, Element Unlocked, Element Locked, Label CompleteText, Effects Lock);
