using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The C library's heap, in which decoders and the graphics driver keep their pictures.</summary>
static class NativeHeap
{
    // Options of the GNU C library.
    const int TrimThreshold = -1;
    const int MapThreshold = -3;

    // Both above what a software driver takes and frees in every frame.
    const int LargeBlock = 1 << 20;
    const int KeptFree = 8 << 20;

    /// <summary>Left alone, the library keeps freed blocks of up to 32 MB, for each thread that has ever used one.</summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }
        try
        {
            _ = SetOption(MapThreshold, LargeBlock);
            _ = SetOption(TrimThreshold, KeptFree);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // Other C libraries return them unasked.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);
}
