using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The C library's heap, in which decoders and the graphics driver keep their pictures.</summary>
static class NativeHeap
{
    const string Library = "libc.so.6";

    // Options of the GNU C library.
    const int TrimThreshold = -1;
    const int MapThreshold = -3;

    // Both above what a software driver takes and frees in every frame.
    const int LargeBlock = 1 << 20;
    const int KeptFree = 40 << 20;

    static readonly bool isGnu =
        NativeLibrary.TryLoad(Library, out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>Left alone, the library keeps freed blocks of up to 32 MB, for each thread that has ever used one.</summary>
    public static void ReturnLargeBlocks()
    {
        if (isGnu)
        {
            _ = SetOption(MapThreshold, LargeBlock);
            _ = SetOption(TrimThreshold, KeptFree);
        }
    }

    /// <summary>Much has been freed between living blocks.</summary>
    public static bool HasGaps { get; set; }

    /// <summary>Gives such gaps back to the system.</summary>
    public static void CloseGaps()
    {
        if (isGnu && HasGaps)
        {
            _ = Trim(keptFree: 0);
        }
        HasGaps = false;
    }

    [DllImport(Library, EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);

    [DllImport(Library, EntryPoint = "malloc_trim")]
    static extern int Trim(nuint keptFree);
}
