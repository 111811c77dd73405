namespace Engine.Interface;

/// <summary>
/// Whoever double-clicks means one click: the second one doesn't choose what the first has brought to its place. On the
/// same element both count, as on an arrow that goes on by one each time.
/// </summary>
sealed class DoubleClick
{
    /// <summary>Longest time in seconds from a click to the next press that still belongs to it.</summary>
    const float LongestPause = .3f;

    /// <summary>The element that was clicked last. The reference is weak, because the element's screen may have ended.</summary>
    readonly WeakReference<Element?> clicked = new(null);
    Vector2 clickedAt;
    double clickedWhen;

    public DoubleClick()
    {
        Forget();
        Caches.Register(Forget);
    }

    public void Note(Element element, Vector2 at)
    {
        clicked.SetTarget(element);
        clickedAt = at;
        clickedWhen = Time.UnscaledNow;
    }

    /// <summary>Whether a press is the second half of a double click that began on another element.</summary>
    public bool IsStray(Element? under, Vector2 at) =>
        Time.UnscaledNow - clickedWhen < LongestPause
        && !Pointer.IsFar(at, clickedAt)
        && !(clicked.TryGetTarget(out var first) && first == under);

    void Forget() => clickedWhen = double.NegativeInfinity;
}
