namespace Engine;

/// <summary>All running coroutines, in the order in which they were started.</summary>
static class Coroutines
{
    static readonly List<Coroutine> all = [];

    public static Coroutine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Coroutine(owner, steps);
        if (owner.IsDestroyed || !owner.Object.IsActive)
        {
            routine.Stop();
            return routine;
        }
        all.Add(routine);
        routine.Continue();
        return routine;
    }

    public static void StopAll(Component owner)
    {
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Owner == owner)
            {
                all[i].Stop();
            }
        }
    }

    public static void ContinueCoroutinesWaitingFor(Coroutine ended)
    {
        int count = all.Count;
        for (int i = 0; i < count && i < all.Count; i++)
        {
            if (all[i].IsWaitingFor(ended))
            {
                all[i].Continue();
            }
        }
    }

    public static void Advance(bool isFrameEnd = false)
    {
        int count = all.Count;
        for (int i = 0; i < count && i < all.Count; i++)
        {
            all[i].ContinueIfDue(isFrameEnd);
        }
    }

    public static void EndFrame()
    {
        Advance(isFrameEnd: true);
        all.RemoveAll(static r => r.IsDone);
    }

    public static void Clear()
    {
        foreach (var routine in all)
        {
            routine.Stop();
        }
        all.Clear();
    }
}
