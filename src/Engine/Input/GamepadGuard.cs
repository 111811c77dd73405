using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Stands between the window library and Linux when it asks a gamepad about itself. The library would end the game over
/// a foreign letter in the name of one without an id, and over more gamepads than it has places for. It also takes
/// touchpads and the like for gamepads, and has no setting to leave a device out. So its table of system functions gets
/// ours in place of <c>ioctl</c>.
/// </summary>
static unsafe partial class GamepadGuard
{
    // What the lowest 16 bits of a question mean: linux/input.h.
    const int Name = 0x4506;
    const int KindsOfEvents = 0x4520;
    const nuint WhichId = 0x8008_4502;
    const nuint WhichButtons = 0x8060_4521;
    const int ButtonsLength = 0x60;
    const int FirstOfSticksAndGamepads = 0x120;

    // Sections of a library, and the length of their entries: elf.h.
    const int ImportsLength = 2;
    const int Names = 5;
    const int Symbols = 6;
    const int Imports = 23;
    const int ImportLength = 24;
    const int SymbolLength = 24;

    const int ReadAndWrite = 3;

    /// <summary>What Linux says of a device that was unplugged while somebody has it open.</summary>
    const int NoSuchDevice = 19;

    static readonly List<int> gamepads = [];

    /// <summary>The files of gamepads that found no place.</summary>
    static readonly HashSet<string> waiting = [];

    static delegate* unmanaged<int, nuint, byte*, int> ask;

    /// <summary>
    /// To be called before the window opens. Where anything is built otherwise than expected, the library stays as it is.
    /// </summary>
    public static void Begin()
    {
        if (
            !OperatingSystem.IsLinux()
            || RuntimeInformation.ProcessArchitecture != Architecture.X64
            || !NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out nint library)
            || !NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "ioctl", out nint function)
        )
        {
            return;
        }
        ask = (delegate* unmanaged<int, nuint, byte*, int>)function;
        nint* place = FindImport(library, "ioctl"u8);
        nint page = (nint)place & -Environment.SystemPageSize;
        if (place != null && Protect(page, Environment.SystemPageSize, ReadAndWrite) == 0)
        {
            *place = (nint)(delegate* unmanaged[Cdecl]<int, nuint, byte*, int>)&Answer;
        }
    }

    /// <summary>
    /// Lets the gamepads that found no place try again once another has left. The library looks at a device when its
    /// file changes, and a new date is change enough.
    /// </summary>
    public static void FillPlaces()
    {
        if (waiting.Count == 0 || !HasPlace())
        {
            return;
        }
        foreach (string file in waiting)
        {
            SetDates(file, 0);
        }
        waiting.Clear();
    }

    /// <summary>Where the library keeps the address of a function that it calls.</summary>
    static nint* FindImport(nint library, ReadOnlySpan<byte> function)
    {
        // A handle points to the library's address, its file's name and its sections: link.h.
        nint start = ((nint*)library)[0];
        var sections = new Dictionary<nint, nint>();
        for (nint* section = ((nint**)library)[2]; section[0] != 0; section += 2)
        {
            sections[section[0]] = section[1];
        }
        if (sections.GetValueOrDefault(Imports) < start)
        {
            return null; // Some systems, such as those on musl, leave distances here in place of addresses.
        }
        for (nint at = 0; at < sections.GetValueOrDefault(ImportsLength); at += ImportLength)
        {
            nint import = sections[Imports] + at;
            uint symbol = ((uint*)import)[3];
            uint name = *(uint*)(sections[Symbols] + (nint)symbol * SymbolLength);
            var found = MemoryMarshal.CreateReadOnlySpanFromNullTerminated((byte*)(sections[Names] + (nint)name));
            if (found.SequenceEqual(function))
            {
                return (nint*)(start + *(nint*)import);
            }
        }
        return null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Answer(int device, nuint question, byte* answer)
    {
        int result = ask(device, question, answer);
        int what = (int)(question & 0xffff);
        if (what >> 8 != 'E')
        {
            return result; // no input device
        }
        var room = new Span<byte>(answer, (int)(question >> 16 & 0x3fff));
        bool isWanted = result >= 0 && (what != KindsOfEvents || (IsGamepad(device) && HasPlaceFor(device)));
        if (!isWanted)
        {
            // The library lets go of a device that has nothing.
            room.Clear();
            return 0;
        }
        if (what == Name)
        {
            foreach (ref byte letter in room)
            {
                letter = Math.Min(letter, (byte)'~');
            }
        }
        return result;
    }

    static bool IsGamepad(int device)
    {
        byte* buttons = stackalloc byte[ButtonsLength];
        return ask(device, WhichButtons, buttons) >= 0 && *(uint*)(buttons + FirstOfSticksAndGamepads / 8) != 0;
    }

    static bool HasPlaceFor(int device)
    {
        gamepads.Remove(device);
        if (HasPlace())
        {
            gamepads.Add(device);
            return true;
        }
        if (new FileInfo($"/proc/self/fd/{device}").LinkTarget is { } file)
        {
            waiting.Add(file);
        }
        return false;
    }

    static bool HasPlace()
    {
        gamepads.RemoveAll(device => !IsOpen(device));
        return gamepads.Count < DeviceInput.Gamepads;
    }

    /// <summary>The library keeps the place of an unplugged gamepad until it has heard of it.</summary>
    static bool IsOpen(int device)
    {
        long id;
        return ask(device, WhichId, (byte*)&id) >= 0 || Marshal.GetLastSystemError() == NoSuchDevice;
    }

    [DllImport("libc", EntryPoint = "mprotect")]
    static extern int Protect(nint address, nint length, int access);

    /// <summary>Without dates it sets the present one, which is allowed to all who may write to the file.</summary>
    [LibraryImport("libc", EntryPoint = "utimes", StringMarshalling = StringMarshalling.Utf8)]
    static partial void SetDates(string file, nint dates);
}
