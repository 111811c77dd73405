using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

static class SaveFile
{
    /// <summary>False when there is no state of this kind. A file that holds something else is kept aside, because its owner will start anew over it.</summary>
    public static bool Read<T>(string file, [NotNullWhen(true)] out T? state)
        where T : class
    {
        state = null;
        if (!Core.Load(file, out var root))
        {
            return false;
        }
        state = root as T;
        if (state == null)
        {
            SafeFile.SetAside(file, "it holds something else.");
        }
        return state != null;
    }
}
