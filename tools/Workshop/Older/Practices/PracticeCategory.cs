using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Elements of the card that shows a practice category.</summary>
sealed record PracticeCategory(
    Pressable Button,
    Element UnlockedIcon,
    Element LockedIcon,
    Label ProgressText,
    Effects Lock
);
