using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The C library's heap, in which decoders and the graphics driver keep their pictures.</summary>
static class NativeHeap
{
    const string Library = "libc.so.6";

    // Numbers of the options that <c>mallopt</c> sets.
    const int TrimThresholdOption = -1;
    const int MapThresholdOption = -3;

    // Bytes from which freed memory is returned to the system. What a software graphics driver frees in each frame is less,
    // so it stays available.
    const int LargeBlockBytes = 1 << 20;
    const int MaxFreeBytes = 40 << 20;

    static readonly bool isGnuLibrary =
        NativeLibrary.TryLoad(Library, out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>
    /// Makes the C library return large freed blocks to the system. By default it keeps blocks of up to 32 MB, for each
    /// thread that has ever used one.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (isGnuLibrary)
        {
            _ = SetOption(MapThresholdOption, LargeBlockBytes);
            _ = SetOption(TrimThresholdOption, MaxFreeBytes);
        }
    }

    /// <summary>Whether much memory has been freed between blocks that are still in use.</summary>
    public static bool IsFragmented { get; set; }

    /// <summary>Returns the freed memory between used blocks to the system.</summary>
    public static void ReturnFreeMemory()
    {
        if (isGnuLibrary && IsFragmented)
        {
            _ = Trim(keptFree: 0);
        }
        IsFragmented = false;
    }

    [DllImport(Library, EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);

    [DllImport(Library, EntryPoint = "malloc_trim")]
    static extern int Trim(nuint keptFree);
}
