using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Drawing;

/// <summary>What the window library doesn't pass on to the graphics driver.</summary>
static unsafe class Driver
{
    static readonly delegate* unmanaged<void> flush = (delegate* unmanaged<void>)Find("glFlush");

    /// <summary>
    /// Has the driver begin on what was drawn so far. A software driver would leave all cores but this one idle until
    /// the picture is complete.
    /// </summary>
    public static void StartWork()
    {
        if (flush != null)
        {
            Rlgl.DrawRenderBatchActive();
            flush();
        }
    }

    static nint Find(string name) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libGL.so.1", out nint library)
        && NativeLibrary.TryGetExport(library, name, out nint function)
            ? function
            : 0;
}
