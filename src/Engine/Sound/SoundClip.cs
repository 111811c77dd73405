using System.Buffers.Binary;
using Raylib_cs;

namespace Engine.Sound;

/// <summary>
/// A recording among the game's sounds (Ogg Vorbis). It is unpacked on a background thread before it is first played.
/// </summary>
public sealed class SoundClip(string name)
{
    const int LongestPage = 65307; // of an Ogg file
    const int RateOffset = 12; // in the identification header
    const int SampleCountOffset = 6; // in a page's header

    Task<short[]>? unpacking;

    public string Name { get; } = name;

    /// <summary>Its level in the mix, as a factor on the recording.</summary>
    public float Gain { get; init; } = 1;
    string File => Path.Combine(Device.ContentFolder, "sounds", Name + ".ogg");
    public int Channels { get; private set; } = 1;

    /// <summary>Seconds; known without unpacking.</summary>
    public float Length => field > 0 ? field : field = Measure(File);

    /// <summary>Null until it is unpacked. Read by the mixing thread.</summary>
    internal short[]? Samples => unpacking is { IsCompletedSuccessfully: true } done ? done.Result : null;
    internal bool Failed => unpacking is { IsFaulted: true };

    /// <summary>Begins unpacking, if that is still to do.</summary>
    public void Prepare() => unpacking ??= Task.Run(Unpack);

    /// <summary>Lets go of the samples until it is played again. It must not be playing.</summary>
    public void Release() => unpacking = null;

    unsafe short[] Unpack()
    {
        var wave = Raylib.LoadWaveFromMemory(".ogg", Disk.Read(File) ?? []);
        try
        {
            if (wave.Data == null)
            {
                Log.Warning($"The sound {Name} can't be read.");
                throw new InvalidDataException(File);
            }
            Channels = (int)Math.Min(wave.Channels, 2);
            if (wave.SampleRate != Mixer.Rate || wave.Channels != Channels)
            {
                Raylib.WaveFormat(ref wave, Mixer.Rate, 16, Channels);
            }
            return new Span<short>(wave.Data, (int)wave.SampleCount * Channels).ToArray();
        }
        finally
        {
            Raylib.UnloadWave(wave);
        }
    }

    /// <summary>The first page tells the rate, the last one how many samples there are.</summary>
    static float Measure(string file)
    {
        if (!System.IO.File.Exists(file))
        {
            return 0;
        }
        using var stream = System.IO.File.OpenRead(file);
        var page = new byte[Math.Min(LongestPage, stream.Length)];
        stream.ReadExactly(page);
        int head = page.AsSpan().IndexOf("\x01vorbis"u8);
        if (head < 0)
        {
            return 0;
        }
        int rate = BinaryPrimitives.ReadInt32LittleEndian(page.AsSpan(head + RateOffset));
        stream.Position = stream.Length - page.Length;
        stream.ReadExactly(page);
        int last = page.AsSpan().LastIndexOf("OggS"u8);
        return BinaryPrimitives.ReadInt64LittleEndian(page.AsSpan(last + SampleCountOffset)) / (float)rate;
    }
}
