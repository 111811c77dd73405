namespace Engine.Interface;

/// <summary>
/// Makes a double click press one element only: if the first click has put another element under the pointer, the second is
/// ignored. On the same element both clicks count, for example on an arrow.
/// </summary>
sealed class DoubleClick
{
    /// <summary>Maximum seconds between the two clicks of a double click.</summary>
    const float MaxPauseSeconds = .3f;

    /// <summary>The element that was clicked last. The reference is weak, because the element's screen may have ended.</summary>
    readonly WeakReference<Element?> clicked = new(null);
    Vector2 clickPosition;
    double clickTime;

    public DoubleClick()
    {
        ForgetClick();
        Caches.Register(ForgetClick);
    }

    public void RememberClick(Element element, Vector2 at)
    {
        clicked.SetTarget(element);
        clickPosition = at;
        clickTime = Time.UnscaledNow;
    }

    /// <summary>Whether a press is the second half of a double click that began on another element.</summary>
    public bool IsSecondClickOnOtherElement(Element? under, Vector2 at) =>
        Time.UnscaledNow - clickTime < MaxPauseSeconds
        && !Pointer.IsLargeMovement(at, clickPosition)
        && !(clicked.TryGetTarget(out var first) && first == under);

    void ForgetClick() => clickTime = double.NegativeInfinity;
}
