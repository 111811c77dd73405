using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The C library's heap, in which decoders and the graphics driver keep their pictures.</summary>
static class NativeHeap
{
    /// <summary>M_MMAP_THRESHOLD of the GNU C library.</summary>
    const int OwnMappingFrom = -3;
    const int LargeBlock = 128 * 1024;

    /// <summary>Left alone, the library keeps freed blocks of up to 32 MB, for each thread that has ever used one.</summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }
        try
        {
            _ = SetOption(OwnMappingFrom, LargeBlock);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // Other C libraries return them unasked.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);
}
