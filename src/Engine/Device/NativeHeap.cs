using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The C library's heap, in which decoders and the graphics driver keep their pictures.</summary>
static class NativeHeap
{
    const string Library = "libc.so.6";

    // Numbers of the options that <c>mallopt</c> sets.
    const int TrimThresholdOption = -1;
    const int MapThresholdOption = -3;

    // Size from which a freed block is returned to the system at once, and total size of smaller freed blocks that is kept
    // for the next frames.
    const int LargeBlockBytes = 1 << 20;
    const int MaxKeptBytes = 40 << 20;

    static readonly bool isGnuLibrary =
        NativeLibrary.TryLoad(Library, out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>
    /// Makes the C library return large freed blocks to the system. By default, it keeps freed blocks of up to 32 MB for
    /// later use, separately for each thread.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (isGnuLibrary)
        {
            _ = SetOption(MapThresholdOption, LargeBlockBytes);
            _ = SetOption(TrimThresholdOption, MaxKeptBytes);
        }
    }

    /// <summary>Whether a scene or a large picture was released, whose memory the C library may still keep.</summary>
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
