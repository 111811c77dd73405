namespace Strikora.Control;

/// <summary>What a footballer runs for: a place, the points of a path, the user's stick, or nothing.</summary>
sealed class Errand
{
    readonly Queue<Vector3> path = new();
    Action? whenThere;
    long steeredIn = -2;

    /// <summary>Where he runs to. None while he follows the stick, and while he stands.</summary>
    public Vector3? Place { get; private set; }

    /// <summary>He has arrived or was called off, and still slows down.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>The user's stick leads him, or has until the last frame.</summary>
    public bool IsSteered => Time.Frame - steeredIn <= 1;

    public void Steer() => steeredIn = Time.Frame;

    /// <param name="place">None where he is only given a direction.</param>
    /// <param name="callback">Ends the path that he was on. Without one he goes on along it afterwards.</param>
    public void Begin(Vector3? place, Action? callback)
    {
        Place = place;
        HasEnded = false;
        if (callback is not null)
        {
            path.Clear();
            whenThere = callback;
        }
    }

    /// <summary>Remembers all points but the first, to which he sets off at once.</summary>
    public void Follow(Vector3[] points, Action? callback)
    {
        path.Clear();
        foreach (var point in points.AsSpan(1))
        {
            path.Enqueue(point);
        }
        whenThere = callback;
    }

    /// <summary>The next point of his path. After the last he reports that he is there, once.</summary>
    public Vector3? Next()
    {
        if (path.TryDequeue(out var next))
        {
            return next;
        }
        var callback = whenThere;
        whenThere = null;
        callback?.Invoke();
        return null;
    }

    public void End()
    {
        Place = null;
        HasEnded = true;
    }

    /// <summary>He stands.</summary>
    public void Settle() => HasEnded = false;

    public void LeavePath()
    {
        if (path.Count > 0)
        {
            path.Clear();
            whenThere = null;
        }
    }

    public void Cancel()
    {
        Place = null;
        path.Clear();
        whenThere = null;
    }
}
