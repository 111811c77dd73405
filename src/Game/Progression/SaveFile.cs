using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

static class SaveFile
{
    /// <summary>
    /// False when there is no state of this kind that makes sense. What is there instead is kept aside, because its owner
    /// will start anew over it.
    /// </summary>
    public static bool Read<T>(string file, [NotNullWhen(true)] out T? state, Predicate<T>? makesSense = null)
        where T : class
    {
        state = null;
        if (!Core.Load(file, out var root))
        {
            return false;
        }
        state = root as T;
        if (state == null || makesSense?.Invoke(state) == false)
        {
            SafeFile.SetAside(file, "it makes no sense.");
            state = null;
        }
        return state != null;
    }
}
